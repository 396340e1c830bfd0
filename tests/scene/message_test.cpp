/*
 * Calls methods by name with loosely typed arguments, looks components up by class and orders
 * objects for later. Send hands a Value to the components of an active object that have the
 * method, and its result tells whether one ran. The receivers write to s_messages, which each
 * comparison empties again.
 */
#include "support/world.h"

namespace {
struct TestBlow : SharedRecord {
  int damage = 9;
};
struct OtherRecord : SharedRecord {};
std::string s_messages;
}  // namespace

class TestReceiver : public Component {
 public:
  void Nothing() { s_messages += "nothing "; }
  void Number(float number) { s_messages += fmt::format("{} ", number); }
  void Text(const std::string& text) { s_messages += text + " "; }
  void Blow(std::shared_ptr<TestBlow> blow) { s_messages += blow ? fmt::format("blow{} ", blow->damage) : "no-blow "; }
  void Part(TestReceiver* part) { s_messages += part ? part->object->name + " " : "no-part "; }
};
COMPONENT(TestReceiver, Component) { METHODS(Nothing, Number, Text, Blow, Part); }

class TestDeafOne : public TestReceiver {
 public:
  void Frame() override {}
};
COMPONENT(TestDeafOne, TestReceiver) {}

class MessageTest : public WorldTest {};

TEST_F(MessageTest, AnArgumentOfAnotherKindSkipsTheMethod) {
  Object* hero = NewObject("hero");
  auto* part = hero->Add<TestReceiver>();
  // A switched off component still hears messages; a hidden object, further down, doesn't.
  part->SwitchOn(false);
  struct Case {
    const char* method;
    Value argument;
    const char* heard;
  };
  // An empty value passes as a null pointer for Blow and Part but is no number, and the text "5"
  // doesn't turn into one. The whole number 5 does fit a float.
  const Case cases[] = {
      {"Nothing", {}, "nothing "},
      {"Nothing", 5, "nothing "},
      {"Number", 5, "5 "},
      {"Number", 0.5f, "0.5 "},
      {"Number", {}, ""},
      {"Number", std::string("5"), ""},
      {"Text", std::string("key"), "key "},
      {"Blow", std::make_shared<TestBlow>(), "blow9 "},
      {"Blow", {}, "no-blow "},
      {"Blow", std::make_shared<OtherRecord>(), ""},
      {"Blow", Ref<Component>(part), ""},
      {"Part", Ref<Component>(part), "hero "},
      {"Part", {}, "no-part "},
      {"Part", std::make_shared<TestBlow>(), ""},
      {"Unknown", {}, ""},
  };
  for (const Case& each : cases) {
    // The first character is 0 just for an empty text, so true is expected where something was
    // heard.
    EXPECT_EQ(Send(hero, each.method, each.argument), *each.heard != 0) << each.method;
    EXPECT_EQ(std::exchange(s_messages, {}), each.heard) << each.method;
  }
  hero->Add<TestDeafOne>();  // hears what its base class hears
  Send(hero, "Nothing");
  EXPECT_EQ(std::exchange(s_messages, {}), "nothing nothing ");
  hero->SetActive(false);
  EXPECT_FALSE(Send(hero, "Nothing"));
}

TEST_F(MessageTest, LookUpsMatchDerivedClassesInOrderOfCreation) {
  Object* level = Make(R"({"name": "level", "children": [
    {"name": "late", "components": [{"class": "TestDeafOne"}]},
    {"name": "hidden", "active": false, "components": [{"class": "TestReceiver"}]},
    {"name": "last", "components": [{"class": "TestReceiver"}]}]})");
  auto names = [](const std::vector<TestReceiver*>& found) {
    std::string names;
    for (auto* each : found) names += each->object->name + " ";
    return names;
  };
  level->Find("last")->SetFirst();
  // FindAll keeps the order of creation, while GetAllInChildren follows the children, where last
  // is now first.
  EXPECT_EQ(names(FindAll<TestReceiver>()), "late last ");
  EXPECT_EQ(names(level->GetAllInChildren<TestReceiver>()), "last late ");
  EXPECT_EQ(names(level->GetAllInChildren<TestReceiver>(true)), "last late hidden ");
}

TEST_F(MessageTest, LaterObjectsComeInALaterFrameOrNotAtAll) {
  auto coin = Template::Parse(R"({"name": "coin"})", "coin");
  std::size_t got = 0;
  auto order = [](TemplateRef from, int count, std::size_t* got) -> Task {
    *got = (co_await InstantiateLater(from, count)).size();
  };
  // got is filled when the task goes on in a later step, so it must still exist then.
  RunForever(order(coin, 3, &got));
  TaskHandle stopped = RunForever(order(coin, 2, &got));
  EXPECT_FALSE(FindObject("coin"));
  stopped.Stop();
  Steps(2);
  EXPECT_EQ(got, 3u);
  // Ends because a destroyed object can't be found any more, even before the next step. Had the
  // stopped order made its two, got would run past 0.
  while (Object* found = FindObject("coin")) {
    Destroy(found);
    --got;
  }
  EXPECT_EQ(got, 0u);
}
