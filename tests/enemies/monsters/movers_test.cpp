/*
 * Covers monsters that glide, hang from a line or stand still, and what an iron ball does to
 * several kinds. The ball is parked far to the left, and TakenBy() brings it in for one touch and
 * counts the hearts lost. Deaths are read from the log, where Take() also empties it, so a second
 * death would show up in the next check.
 */
#include "core/main_model.h"
#include "enemies/monsters/object_monster_move_flat.h"
#include "enemies/monsters/object_monster_move_up_down.h"
#include "enemies/monsters/object_monster_static.h"
#include "objects/level_objects.h"

class MoverTest : public LevelObjectTest {
 protected:
  MoverTest() {
    PutBall({-20, 0});
    Steps(3);
    log.Watch(GameController::monsterDeadEvent, "dead");
  }
  int TakenBy(Vec2 touch) {
    // Health and immunity are reset first, so each call measures its own touch alone. Clearing the
    // velocity keeps an earlier push from carrying the ball off the spot.
    MainModel::gameInfo->health = 3;
    MainModel::gameInfo->startImmortalTime = -100;
    ball->Get<Body>()->SetVelocity({0, 0});
    MoveBall(touch);
    MoveBall({-20, 0});
    return 3 - MainModel::gameInfo->health;
  }

  RaiseLog log;
};

TEST_F(MoverTest, ASliderGlidesBetweenWallsAndHurtsFromAbove) {
  // The walls are one unit wide, so their inner faces are at -4 and 4. The slider turns at about
  // 3.3 because its own half width takes up the rest.
  for (float x : {-4.5f, 4.5f}) Ground({x, 3}, {1, 6}, level);
  auto* slider = Put("monster-slider", {0, 0})->Get<ObjectMonsterMoveFlat>();
  float left = 0, right = 0;
  for (int i = 0; i < 300; ++i) {
    Steps(1);
    left = std::min(left, slider->object->Position().x);
    right = std::max(right, slider->object->Position().x);
  }
  EXPECT_NEAR(left, -3.3f, 0.15f);
  EXPECT_NEAR(right, 3.3f, 0.15f);
  EXPECT_NEAR(slider->object->Position().y, 0, 0.01f);
  EXPECT_EQ(TakenBy(slider->object->Position() + Vec3(0, 0.9f, 0)), 1);
}

TEST_F(MoverTest, OnlyTheBigBallBeatsASlider) {
  Ref<ObjectMonsterMoveFlat> slider = Put("monster-slider", {0, 0})->Get<ObjectMonsterMoveFlat>();
  // Standing still, it stays where the touch at -0.8 expects it.
  slider->m_speed = 0;
  GameController::EatZazErorObject(10, "", "", false);
  RunSeconds(1.2f);
  EXPECT_EQ(TakenBy({-0.8f, 0}), 0);
  EXPECT_EQ(log.Take(), "dead …\n");
  RunSeconds(1);
  EXPECT_FALSE(slider);
  EXPECT_EQ(log.Take(), "");
}

TEST_F(MoverTest, ADanglerGoesDownItsLineAndUpAgain) {
  Ref<Object> whole = Put("monster-dangler", {0, 8});
  auto* dangler = whole->GetInChildren<ObjectMonsterMoveUpDownChild>();
  auto* line = whole->Get<ObjectMonsterMoveUpDown>()->m_line.Get();
  RunSeconds(2);
  EXPECT_NEAR(dangler->object->Position().y, 4, 0.1f);
  // Centre plus half height is the line's upper end, which has to stay at 9 while the dangler
  // hangs 4 units lower than it began.
  EXPECT_NEAR(line->WorldBounds().center.y + line->WorldBounds().half.y, 9, 0.05f);
  EXPECT_EQ(TakenBy(dangler->object->Position()), 1);
  RunSeconds(1.9f);
  EXPECT_NEAR(dangler->object->Position().y, 8, 0.1f);

  RunSeconds(1);
  // Two points are all its health. The blow falls on the way down, so a dangler that still moved
  // would leave y within the 0.3 s.
  dangler->Hurt(2);
  float y = dangler->object->Position().y;
  EXPECT_EQ(TakenBy(dangler->object->Position()), 0);
  RunSeconds(0.3f);
  EXPECT_NEAR(dangler->object->Position().y, y, 0.01f);
  RunSeconds(0.5f);
  EXPECT_FALSE(whole);
}

TEST_F(MoverTest, AnUrchinDiesOfAWeaponOrOfItsLastTouch) {
  // With 0 the first touch already ends the urchin and with 3 the third does. With -1 it outlives
  // all three touches, so only that pass reaches the weapon below.
  for (int touches : {-1, 0, 3}) {
    SCOPED_TRACE(touches);
    Ref<ObjectMonsterStatic> urchin = Put("monster-urchin", {0, 0})->Get<ObjectMonsterStatic>();
    urchin->m_ballHitTimes = touches;
    MoveBall({-1.3f, 0});
    RunSeconds(0.2f);
    EXPECT_LT(ball->object->Position().x, -1.4f) << "pushed away";
    for (int touch = 1; touch <= 3 && urchin; ++touch) {
      EXPECT_EQ(TakenBy({-0.5f, 0}), 1);
      EXPECT_EQ(static_cast<bool>(urchin), touches < 0 || touch < touches);
    }
    if (urchin) {
      EXPECT_EQ(log.Take(), "");
      Object* weapon = Put("iron-ball", {0.5f, 0.5f});
      Steps(3);
      Destroy(weapon);
      EXPECT_FALSE(urchin);
    }
    EXPECT_EQ(log.Take(), "dead …\n");
  }
}

TEST_F(MoverTest, AnIronBallThatIsOnlySeenTakesNothing) {
  for (const char* name : {"stick-gunman", "stick-swordsman", "monster-fire", "monster-spitter", "monster-ghost"}) {
    SCOPED_TRACE(name);
    Object* monster = Put(name, {0, 0});
    Steps(2);
    // At 2.2 units to either side the iron ball may enter the area a monster watches, but not its
    // body, so no health may go.
    for (float x : {-2.2f, 2.2f}) {
      Object* weapon = Put("iron-ball", {x, 0.3f});
      Steps(2);
      Destroy(weapon);
      Steps(1);
    }
    auto* body = monster->GetInChildren<ObjectBase>();
    EXPECT_EQ(body->currentHp(), body->health);
    Destroy(monster);
    Steps(1);
  }
}

TEST_F(MoverTest, AnIronBallTakesTheHealthThatABarShows) {
  // Each number is the blow that must kill: the monster has to be alive before every blow, and the
  // death is logged after the last.
  const std::pair<const char*, int> blows[] = {
      {"monster-fire", 1}, {"monster-spitter", 1}, {"monster-dangler", 2}, {"monster-roller", 3}};
  for (auto [name, needed] : blows) {
    SCOPED_TRACE(name);
    Ref<Object> monster = Put(name, {0, 0});
    auto* body = monster->GetInChildren<ObjectBase>();
    Steps(2);
    for (int blow = 1; blow <= needed; ++blow) {
      EXPECT_FALSE(body->IsDead());
      Object* weapon = Put("iron-ball", Vec2(body->object->Position()) + Vec2{0.6f, 0.4f});
      Steps(2);
      Destroy(weapon);
      Steps(1);
      if (blow == needed) {
        EXPECT_EQ(log.Take(), "dead …\n");
      }
    }
    // A beaten monster may still be there for its last moments, so it is removed before the next
    // row.
    if (monster) Destroy(monster);
    Steps(1);
  }
}
