/*
 * Checks what the ball can choose, whom it can talk to and how quests run from request to reward.
 * Moving the ball into a range sets MainModel::currentChoice or wakes a character, and
 * GameController::MakeChoice then acts on the chosen object. Quest tests share one QuestList,
 * which givers, payers and the on-screen rows all work on. The two aliases give one fixture two
 * suite names.
 */
#include "core/main_model.h"
#include "objects/flow/people/object_chooseable_door.h"
#include "objects/flow/people/object_chooseable_potion.h"
#include "objects/flow/people/object_npc.h"
#include "objects/flow/people/object_npc_quest_giver.h"
#include "objects/level_objects.h"
#include "play/quests/quest_list.h"
#include "play/quests/quest_list_ui.h"

using ChoiceTest = LevelObjectTest;
using PeopleTest = LevelObjectTest;

TEST_F(ChoiceTest, TheNearestRangeIsOfferedUntilItIsLeft) {
  RaiseLog log;
  Object *a = Put("choice-potion", {0, 0}), *b = Put("choice-potion", {0.8f, 0});
  PutBall({-9, 0});
  log.Watch(GameController::activateChoosing, "offer");
  MoveBall({-0.5f, 0});
  EXPECT_EQ(MainModel::currentChoice.Get(), a->Get<ObjectChooseable>());
  // By their positions the ball is now 0.4 from both potions. The offer goes to b, whose range it
  // has just entered: at -0.5 it was 1.3 away from b, a distance that the next move shows to be
  // out of range.
  MoveBall({0.4f, 0});
  EXPECT_EQ(MainModel::currentChoice.Get(), b->Get<ObjectChooseable>());
  MoveBall({1.3f, 0});  // out of the first one
  // One offer for a and one for b. Leaving a's range while b is the current choice raises nothing.
  EXPECT_EQ(log.Take(), "offer 1 …\noffer 1 …\n");
  MoveBall({9, 0});
  EXPECT_EQ(log.Take(), "offer 0 …\n");
  EXPECT_FALSE(MainModel::currentChoice);
}

TEST_F(ChoiceTest, APotionDoesWhatItsKindSaysOnce) {
  using Type = ObjectChooseablePotion::PotionType;
  int hearts = MainModel::totalHeart;
  for (Type type : {Type::Coin, Type::Heart, Type::Damage}) {
    auto* potion = Put("choice-potion", {0, 0})->Get<ObjectChooseablePotion>();
    potion->m_type = type;
    potion->m_value = 1;
    // Choosing nothing must not use up the potion. The two calls after it must count as one, so a
    // value of 1 that arrived twice would show up as 2 in the sums below.
    GameController::MakeChoice(nullptr);
    GameController::MakeChoice(potion);
    GameController::MakeChoice(potion);
  }
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 1);
  // A coin is booked twice over, for the level and for the leaderboard.
  EXPECT_EQ(MainModel::leaderboardScore->coins, 1);
  EXPECT_EQ(MainModel::totalHeart, hearts + 1);
  EXPECT_EQ(MainModel::gameInfo->health, 2);
  auto* label = FindFirst<WorldText>();
  ASSERT_TRUE(label) << "outlives its potion";
  EXPECT_EQ(label->text, "+5");
}

TEST_F(ChoiceTest, TheBallJumpsIntoTheChosenDoorAndTheOthersClose) {
  Object* doors[3];
  for (int i = 0; i < 3; ++i) doors[i] = Put("choice-door", {static_cast<float>(4 * i), 0});
  Object* way = Make(R"({"components": [{"class": "BoxCollider", "isTrigger": true}]})", doors[0]);
  // Switched off while m_teleport is set, so the door finds it when it starts again. The way
  // itself is turned off last and must be opened by the jump.
  doors[0]->SetActive(false);
  doors[0]->Get<ObjectChooseableDoor>()->m_teleport = way;
  doors[0]->SetActive(true);
  way->SetActive(false);
  // This door stands outside the group, so a choice made elsewhere must not close it.
  doors[2]->Get<ObjectChooseableDoor>()->m_group = false;
  PutBall({-9, 0});
  RunSeconds(1.5f);
  MoveBall({0, 0.6f});
  GameController::MakeChoice(MainModel::currentChoice);
  // The ball is kinematic during the jump, so physics doesn't disturb its flight, and must be
  // dynamic again within 0.7 s.
  EXPECT_EQ(ball->Get<Body>()->Type(), BodyType::Kinematic);
  RunSeconds(0.7f);
  EXPECT_EQ(ball->Get<Body>()->Type(), BodyType::Dynamic);
  EXPECT_TRUE(way->Active());
  RunSeconds(2);
  // Door 0 was chosen and door 1 closes with its group, so both are idle with their colliders off.
  // Door 2 stays open and can still be touched.
  const char* clips[] = {"idle", "idle", "open_loop"};
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(doors[i]->Get<FigureView>()->ClipOn(0), clips[i]) << i;
    EXPECT_EQ(doors[i]->Get<BoxCollider>()->SwitchedOn(), i == 2) << i;
  }
}

TEST_F(PeopleTest, TheyTalkOnceBubbleByBubble) {
  Object *talker = Put("talker", {0, 0}), *first = Put("speech-bubble", {0, 2}), *second = Put("speech-bubble", {0, 2});
  talker->SetActive(false);
  talker->Get<ObjectNPC>()->chatBubbles = {first, second};
  first->SetActive(false);
  second->SetActive(false);
  talker->SetActive(true);
  PutBall({-9, 0});
  // One digit for each bubble, 1 when shown: "10" means that the first is up and the second isn't.
  auto shown = [&] { return fmt::format("{:d}{:d}", first->Active(), second->Active()); };
  // The first visit goes from "10" to "01" two seconds later. On the second visit both bubbles
  // stay hidden, though the talker still plays a clip.
  for (const char* expected : {"10", "00"}) {
    MoveBall({0, 0.5f});
    EXPECT_NE(talker->Find("spine")->Get<FigureView>()->ClipOn(0), "") << "it moves";
    EXPECT_EQ(shown(), expected);
    RunSeconds(2);
    EXPECT_EQ(shown(), expected[0] == '1' ? "01" : "00");
    RunSeconds(2.1f);
    MoveBall({-9, 0});
  }
}

TEST_F(PeopleTest, AWitchShowsWhatCanBeChosen) {
  // The potion lies at 20, far from the ball, so it is the witch who makes it appear.
  Object *witch = Put("witch", {0, 0}), *potion = Put("choice-potion", {20, 0});
  witch->Get<ObjectNPCWitch>()->m_chooseableObjects = {potion->Get<ObjectChooseable>()};
  potion->SetActive(false);
  PutBall({-9, 0});
  EXPECT_FALSE(potion->Active());
  MoveBall({0, 0.5f});
  EXPECT_TRUE(potion->Active());
}

// Holds a quest with two objectives and two rewards, and the list that tracks it. The heart count
// is taken before the test body runs, so rewards are measured against it.
struct QuestTest : LevelObjectTest {
  int hearts = MainModel::totalHeart;
  Quest quest{"Two_eggs", {{"red"}, {"blue"}}, {{4, 1}, {2, 0}}};
  QuestList* quests = NewObject("quests", level)->Add<QuestList>();
};

TEST_F(QuestTest, IsGivenDoneAndPaidOnce) {
  Object* rows = Make(R"({"components": [{"class": "Rect"}, {"class": "QuestListUI", "m_questPrefab": "quest-row"}]})");
  rows->Get<QuestListUI>()->Init(quests);
  auto row = [&] {
    // A step lets the rows be redrawn before the title is read; without a row the answer is empty.
    Steps(1);
    auto* title = rows->GetInChildren<TextView>();
    return title ? title->text : "";
  };
  auto* giver = Put("quest-giver", {0, 0})->Get<ObjectNPCQuestGiver>();
  auto* payer = Put("quest-giver", {20, 0})->Get<ObjectNPCQuestGiver>();
  // Both characters point at the same quest, and isGiver decides which one hands it out and which
  // one pays.
  giver->quest = payer->quest = &quest;
  payer->isGiver = false;
  PutBall({-9, 0});
  quests->CompleteObjective(&quest, "red");
  EXPECT_EQ(row(), "") << "nobody has asked for it yet";

  // The payer is visited first and gives nothing. The giver then adds the quest at 0/2, so the
  // "red" reported before it was asked for has not been kept. The title's underscore is shown as a
  // space.
  MoveBall({20, 0.5f});
  MoveBall({0, 0.5f});
  EXPECT_EQ(row(), "Two eggs  0/2");
  // "green" is not an objective of this quest, so the count rises by one.
  for (const char* found : {"red", "green"}) quests->CompleteObjective(&quest, found);
  EXPECT_EQ(row(), "Two eggs  1/2");
  MoveBall({20, 0.5f});
  MoveBall({0, 0.5f});
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 0) << "not done yet";
  // The second "blue" finds the quest done already. Finishing gives 2 coins and one heart, once.
  for (int i = 0; i < 2; ++i) quests->CompleteObjective(&quest, "blue");
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 2);
  EXPECT_EQ(MainModel::totalHeart, hearts + 1);
  // The first visit to the payer adds 4 coins to the 2, making 6. Coming back adds no more.
  for (float x : {20, 0, 20}) MoveBall({x, 0.5f});
  EXPECT_EQ(MainModel::gameInfo->levelCoin, 6);
}

TEST_F(QuestTest, ObjectivesCompleteThemselvesByTheirConditions) {
  quest.objectives[0].usesCondition = quest.objectives[1].usesCondition = true;
  // Red keeps an empty condition, which holds at once. Blue asks for a quest that isn't in the
  // list, so it stays open.
  quest.objectives[1].completionCondition.allOf = {{{{"HasQuest", {"no such quest"}}}}};
  quests->AddQuest(&quest);
  quests->CompleteObjectivesPredicates();
  EXPECT_EQ(quests->GetQuestStatus(&quest)->completedObjectives, std::vector<std::string>{"red"});
}

TEST_F(QuestTest, ChangesAreToldAndPredicatesAnswered) {
  int updates = 0;
  quests->onUpdate.Listen(quests, [&] { ++updates; });
  // Adding a quest that is already there is ignored and raises no update.
  for (int i = 0; i < 2; ++i) quests->AddQuest(&quest);
  EXPECT_EQ(updates, 1);
  // An unknown objective still raises an update but completes nothing.
  quests->CompleteObjective(&quest, "green");
  EXPECT_EQ(updates, 2);
  EXPECT_EQ(quests->GetQuestStatus(&quest)->GetCompletedCount(), 0);

  const std::string egg = "Find_the_dragon_egg";
  auto answer = [&](const char* predicate) { return quests->Evaluate(predicate, {egg}); };
  EXPECT_EQ(answer("HasQuest"), false);
  quests->AddQuest(Quest::GetByName(egg));
  EXPECT_EQ(answer("HasQuest"), true);
  EXPECT_EQ(answer("CompletedQuest"), false);
  quests->CompleteObjective(Quest::GetByName(egg), "egg");
  EXPECT_EQ(answer("CompletedQuest"), true);
  // A predicate that the list doesn't know gives no answer, which differs from false.
  EXPECT_EQ(answer("HasFriends"), std::nullopt);
}
