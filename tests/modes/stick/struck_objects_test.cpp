// What the stick fighter strikes, and what hurts it.
#include "core/main_model.h"
#include "core/st_game_controller.h"
#include "modes/stick/enemies/st_object_boss.h"
#include "modes/stick/enemies/st_object_monster.h"
#include "modes/stick/objects/st_object_deal_damage.h"
#include "objects/level_objects.h"

// Builds monsters and bosses that float without gravity, so that a speed measured after a blow
// comes from the blow alone.
struct StruckObjectsTest : LevelObjectTest {
  // With a bar, and a figure that has these clips.
  template <class T = STObjectMonster>
  T* Put(std::string_view className, Vec2 position) {
    Object* made = Make(fmt::format(R"({{
      "components": [
        {{"class": "Body", "mass": 50, "gravityScale": 0}}, {{"class": "FigureView"}},
        {{"class": "{}", "spine": "", "healthProgress": "bar/front", "deadAnimation": "dead", "knockbackStrength": 100}}
      ],
      "children": [{{"template": "monster-health-bar"}}]
    }})",
                                    className),
                        level);
    made->SetPosition(position);
    // The tests count on these lengths in seconds: a hit is over within half a second, a death
    // within 0.4 to 1.2, and an attack is still going on one second after it began.
    made->Get<FigureView>()->figure = FigureWith({{"idle", 1}, {"hit", 0.4f}, {"dead", 0.5f}, {"attack", 3}});
    return made->Get<T>();
  }
  static float Width(const Component* struck, const char* bar = "bar/front") {
    return struck->object->Find(bar)->Get<Sprite>()->size.x;
  }

  Object* attacker = NewObject("attacker", level);
};

TEST_F(StruckObjectsTest, TwoBlowsOfSixtyKillOnce) {
  RaiseLog log;
  log.Watch(GameController::monsterDeadEvent, "dead");
  log.Watch(GameController::triggerEvent, "trigger");
  log.Watch(GameController::shakeCameraEvent, "shake");
  auto* monster = Put("STObjectMonster", {3, 0});
  monster->deadKeyTrigger = "gate";
  attacker->tag = "Player";
  Strike(monster->object, MakeBlow(60, attacker));
  EXPECT_EQ(monster->currentHP(), 40);
  // The full width is 0.78125, and 40 of 100 points leave 0.78125 * 0.4 = 0.3125. The white part
  // behind it still has the full width right after the blow.
  EXPECT_FLOAT_EQ(Width(monster), 0.3125f);
  EXPECT_FLOAT_EQ(Width(monster, "bar/hp-progress-white"), 0.78125f) << "it lags";
  EXPECT_TRUE(monster->object->Find("bar")->Active());
  EXPECT_EQ(log.Take(), "");

  Strike(monster->object, MakeBlow(60, attacker));
  // The second blow takes 60 from 40 and the points stop at 0. The third strikes a dead monster
  // and must raise nothing, so each event is in the log just once.
  Strike(monster->object, MakeBlow(60, attacker));
  EXPECT_EQ(monster->currentHP(), 0);
  EXPECT_EQ(log.Take(), "trigger gate 1 …\ndead …\nshake\n");
  RunSeconds(1.2f);
  EXPECT_FALSE(monster->object->Find("bar")->Active());
  EXPECT_EQ(monster->spine->ClipOn(0), "dead") << "no reaction to a hit wakes it again";
}

TEST_F(StruckObjectsTest, AHitPushesUpAndAway) {
  struct Row {
    Vec2 from;
    float lift;
    Vec2 velocity;  // a mass of 50 and a strength of 100
  };
  // The speed is the strength through the mass, 100 / 50 = 2, along the way from the attacker to
  // the monster. A blow from above pushes up as well, not down. When both are at one place there
  // is no direction, and only the offset counts: 0.5 * 2 = 1 upwards.
  for (auto [from, lift, velocity] : {Row{{-1, 0}, 0, {2, 0}}, {{0, 1}, 0, {0, 2}}, {{0, 0}, 0.5f, {0, 1}}}) {
    auto* monster = Put("STObjectMonster", {});
    monster->knockbackDirectionOffset.y = lift;
    attacker->SetPosition(from);
    Strike(monster->object, MakeBlow(1, attacker));
    EXPECT_LT(Distance(monster->Get<Body>()->Velocity(), velocity), 0.01f) << from.x << ' ' << from.y;
    Destroy(monster->object);
  }
}

TEST_F(StruckObjectsTest, AnAttackGoesOnAfterAHit) {
  auto* monster = Put("STObjectMonster", {3, 0});
  monster->spine->Play("idle", true);
  Strike(monster->object, MakeBlow(10, attacker));
  RunSeconds(0.5f);
  // From here to AttackComplete a blow must leave the clip alone, even though a hit clip is set.
  // Afterwards the same blow shows "hit", which goes back to "idle" by itself.
  monster->Attack();
  monster->spine->Play("attack", false);
  monster->hitAnimation = "hit";
  Strike(monster->object, MakeBlow(10, attacker));
  RunSeconds(1);
  EXPECT_EQ(monster->spine->ClipOn(0), "attack");

  monster->AttackComplete();
  Strike(monster->object, MakeBlow(10, attacker));
  EXPECT_EQ(monster->spine->ClipOn(0), "hit");
  RunSeconds(0.5f);
  EXPECT_EQ(monster->spine->ClipOn(0), "idle");
}

TEST_F(StruckObjectsTest, WhatCannotBeKilledOnlyReacts) {
  auto* monster = Put("STObjectMonster", {3, 0});
  monster->canBeKilled = false;
  monster->hitAnimation = "hit";
  Strike(monster->object, MakeBlow(1000, attacker));
  // A blow of 1000 takes nothing, but the clip and the push still come. The attacker is at x 0 and
  // the monster at 3, so the push goes to the right.
  EXPECT_EQ(monster->currentHP(), 100);
  EXPECT_EQ(monster->spine->ClipOn(0), "hit");
  EXPECT_GT(monster->Get<Body>()->Velocity().x, 0);
}

TEST_F(StruckObjectsTest, ABossPaysTheStarsOfItsLevel) {
  auto* boss = Put<STObjectBoss>("STObjectBoss", {3, 0});
  // The boss must be there before the level is declared ready, because its three stars are counted
  // into maxPoint then.
  GameController::LevelReady();
  EXPECT_EQ(MainModel::levelResult->maxPoint, 3);
  RaiseLog log;
  log.Watch(GameController::updatePointEvent, "remain");
  Strike(boss->object, MakeBlow(1000, attacker));
  // The clip of its death lasts 0.5 seconds. The stars are paid only after it, one by one, and the
  // number that remains goes down to 0.
  RunSeconds(0.4f);
  EXPECT_EQ(log.Take(), "") << "its death is still seen";
  RunSeconds(0.8f);
  EXPECT_EQ(log.Take(), "remain 2 some 1\nremain 1 some 1\nremain 0 some 1\n");
  EXPECT_EQ(MainModel::levelResult->point, 3);
}

TEST_F(StruckObjectsTest, AContactHurtsTheFighterOnce) {
  STGameController::Init();
  Object* thorn =
      Make(R"({"components": [{"class": "BoxCollider", "isTrigger": true}, {"class": "STObjectDealDamage"}]})");
  Object* fighter =
      Make(R"({"tag": "Player", "components": [{"class": "Body", "gravityScale": 0}, {"class": "BoxCollider"}]})");
  thorn->Get<STObjectDealDamage>()->UpdateDamage(25);
  Steps(3);
  EXPECT_EQ(STGameModel::m_hp, 175);
  // With the immunity lifted, the unchanged 175 shows that staying in contact doesn't hurt again.
  // The fighter has to leave and come back to lose the next 25.
  STGameController::UpdatePlayerImmunity(false);
  Steps(3);
  EXPECT_EQ(STGameModel::m_hp, 175) << "it stays inside";
  fighter->SetPosition({5, 0});
  Steps(3);
  fighter->SetPosition({0, 0});
  Steps(3);
  EXPECT_EQ(STGameModel::m_hp, 150);
}
