/*
 * Checks what enemies share: parts that report touches, pausing, the health bar, and harm during a
 * cutscene. Told is an enemy that turns the calls it gets into words, so a test can compare what
 * was told, how often and in what order with a plain text. The objects are made from JSON that
 * names the classes, with only the components that a test needs.
 */
#include "core/main_model.h"
#include "enemies/monster_parts.h"
#include "enemies/object_base.h"
#include "objects/level_objects.h"

namespace {
// Writes down what its parts tell.
class Told : public ObjectBase {
 public:
  // Some parts report a hit without a collider. The two wordings keep those apart from a hit that
  // names its cause.
  void OnHit(Collider* by) { text += by ? "hit by " + by->object->name + " " : "hit "; }
  void OnAttack() { text += "attack "; }
  void OnHurt() { text += "hurt "; }
  void HeadGetHit() { text += "head "; }
  void OnVision(std::shared_ptr<MonsterVisionData> data) { text += data->direction > 0 ? "right " : "left "; }
  // Reading empties the text, so the next pass starts from nothing.
  std::string Take() { return std::exchange(text, {}); }

  std::string text;
};
// Makes the class known by its name, which the JSON below uses.
COMPONENT(Told, ObjectBase) { METHODS(OnHit, OnAttack, OnHurt, HeadGetHit, OnVision); }
}  // namespace

using ContactPartsTest = LevelObjectTest;

TEST_F(ContactPartsTest, EachTellsItsEnemyOfTheTouchesItKnows) {
  struct Row {
    std::string_view part;
    bool trigger;
    const char *fromAbove, *fromBelow;  // what is told when the ball comes, and leaves
  };
  // MonsterBody tells a hit from above from an attack from below, and MonsterHead1 ignores the
  // ball from below. MonsterVision speaks twice, when the ball comes and when it leaves.
  for (const Row& row : {Row{R"({"class": "MonsterTop"})", false, "hit ", "hit "},
                         {R"({"class": "MonsterBody"})", true, "hit by ball ", "attack "},
                         {R"({"class": "MonsterHead", "m_monster": ""})", true, "hurt ", "hurt "},
                         {R"({"class": "MonsterHead1"})", true, "head ", ""},
                         {R"({"class": "MonsterVision"})", true, "right right ", "right right "}}) {
    SCOPED_TRACE(row.part);
    // Doubled braces become single ones in the result. The two single pairs take the trigger flag
    // and the part's JSON.
    Object* enemy = Make(fmt::format(R"({{"components": [{{"class": "Told"}}, {{"class": "Body", "type": "Kinematic"}}],
      "children": [{{"layer": "monster", "components": [{{"class": "BoxCollider", "isTrigger": {}}}, {}]}}]}})",
                                     row.trigger, row.part),
                         level);
    auto* told = enemy->Get<Told>();
    for (bool above : {true, false}) {
      PutBall({0, above ? 3.0f : -3.0f});
      Steps(2);
      ball->Get<Body>()->SetVelocity({0, above ? -10.0f : 10.0f});
      Steps(40);
      // The ball has to leave before the text is taken, since some parts speak then, too.
      ball->object->SetPosition(Vec2{0, 30});
      Steps(2);
      EXPECT_EQ(told->Take(), above ? row.fromAbove : row.fromBelow);
      Destroy(ball->object);
      Steps(1);
    }
    Destroy(enemy);
    Steps(1);
  }
}

TEST_F(ContactPartsTest, APausedEnemyFallsAndFeelsOnlyWhenItStarts) {
  // An enemy may be paused after it has lived for a step or before its first one; both must wake
  // up the same.
  for (bool everActive : {true, false}) {
    Object* enemy =
        Make(R"({"components": [{"class": "Told"}, {"class": "Body", "gravityScale": 2}, {"class": "BoxCollider"}]})",
             level);
    if (everActive) Steps(1);
    enemy->SetActive(false);
    enemy->Get<Told>()->PauseBehaviour();
    enemy->SetActive(true);
    enemy->Get<Body>()->SetVelocity({0, 0});
    float height = enemy->Position().y;
    Steps(10);
    // Compared exactly: even the smallest fall would show.
    EXPECT_EQ(enemy->Position().y, height);
    enemy->Get<Told>()->StartBehaviour();
    EXPECT_EQ(enemy->Get<Body>()->GravityScale(), 2);
    EXPECT_TRUE(enemy->Get<Collider>()->SwitchedOn());
    Destroy(enemy);
  }
}

TEST_F(ContactPartsTest, TheHealthBarShowsForAMomentAndTheLaggingOneFollows) {
  Object* enemy = Make(R"({"components": [
      {"class": "Told", "health": 4, "healthProgress": "bar/front"}], "children": [{"name": "bar", "active": false, "children": [
      {"name": "hp-progress-white", "components": [{"class": "Sprite", "mode": "Sliced", "size": [0.78125, 0.1]}]},
      {"name": "front", "components": [{"class": "Sprite", "mode": "Sliced", "size": [0.78125, 0.1]}]}]}]})",
                       level);
  // The full width is 0.78125, so this gives the share of health that the bar shows.
  auto width = [&](const char* name) { return enemy->Find(name)->Get<Sprite>()->size.x / 0.78125f; };
  Steps(40);
  enemy->Get<Told>()->Hurt(1);
  EXPECT_TRUE(enemy->Find("bar")->Active());
  // One of 4 health is lost: 3 / 4 = 0.75.
  EXPECT_FLOAT_EQ(width("bar/front"), 0.75f);
  RunSeconds(0.25f);
  // The white bar still shows the old health after 0.25 seconds and has caught up after 0.65.
  EXPECT_FLOAT_EQ(width("bar/hp-progress-white"), 1);
  RunSeconds(0.4f);
  EXPECT_FLOAT_EQ(width("bar/hp-progress-white"), 0.75f);
  RunSeconds(1);
  EXPECT_FALSE(enemy->Find("bar")->Active());
  enemy->Get<Told>()->Hurt(9);
  // The blow of 9 exceeds the 3 that are left; the bar stops at 0 instead of turning negative.
  EXPECT_EQ(width("bar/front"), 0);
  RunSeconds(0.6f);
  EXPECT_FALSE(enemy->Find("bar")->Active());
}

TEST_F(ContactPartsTest, NoTouchHurtsWhileASceneHoldsTheControls) {
  Make(R"({"layer": "monster", "components": [{"class": "BoxCollider", "isTrigger": true},
    {"class": "MonsterDamgeable", "m_damageable": true, "m_damage": 1}]})",
       level);
  PutBall({0, 9});
  // The scene comes first because the hearts aren't refilled in between. This order also leaves
  // the shared flag off for later tests.
  for (bool scene : {true, false}) {
    MainModel::inCutscene = scene;
    MoveBall({0, 0});
    MoveBall({0, 9});
    EXPECT_EQ(MainModel::gameInfo->health, scene ? 3 : 2);
  }
}
