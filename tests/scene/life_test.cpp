/*
 * Records the hooks of Recorder components as one text and compares it with the order that is
 * promised. Created comes for the whole tree before the first Enabled, Started waits for the first
 * step and precedes Frame, and a destroyed tree hears all its Disabled before its Destroyed. Heard
 * empties the record, so each check sees just what came since the last one.
 */
#include "support/world.h"

namespace {
std::string s_heard;  // every hook as "object.Hook", in order

void Hear(const Component& component, const char* hook) { s_heard += component.object->name + "." + hook + " "; }
std::string Heard() { return std::exchange(s_heard, {}); }
}  // namespace

class Recorder : public Component {
 public:
  std::string hides;  // a child of the root that Created switches off

  void Created() override {
    Hear(*this, "Created");
    if (hides == "nobody") throw std::runtime_error("there is nobody");
    if (!hides.empty()) object->Parent()->Find(hides)->SetActive(false);
  }
  void Enabled() override { Hear(*this, "Enabled"); }
  void Started() override { Hear(*this, "Started"); }
  void Frame() override { Hear(*this, "Frame"); }
  void Disabled() override { Hear(*this, "Disabled"); }
  void Destroyed() override { Hear(*this, "Destroyed"); }
};
COMPONENT(Recorder, Component) {
  FIELDS(hides);
  // Lets the "calls" of a template name the hook as a method, which the test of first calls does.
  METHODS(Enabled);
}

class LifeTest : public WorldTest {
 protected:
  LifeTest() { s_heard.clear(); }
};

TEST_F(LifeTest, HooksComeInOneOrder) {
  Object* root = Make(R"({"name": "root", "children": [
    {"name": "a", "components": [{"class": "Recorder", "hides": "c"}]},
    {"name": "b", "active": false, "components": [{"class": "Recorder"}]},
    {"name": "c", "components": [{"class": "Recorder"}]},
    {"name": "d", "components": [{"class": "Recorder", "hides": "d"}],
     "children": [{"name": "e", "components": [{"class": "Recorder"}]}]},
    {"name": "f", "components": [{"class": "Recorder"}]}]})");
  // a hides c before c's turn, so c hears nothing. d hides itself: it was created but isn't
  // enabled, and its child e isn't even created.
  EXPECT_EQ(Heard(), "a.Created d.Created f.Created a.Enabled f.Enabled ");

  Steps(1);
  EXPECT_EQ(Heard(), "a.Started f.Started a.Frame f.Frame ");

  root->Find("b")->SetActive(true);
  root->Find("d")->SetActive(true);
  // d had its Created before, so just e gets one now.
  EXPECT_EQ(Heard(), "b.Created b.Enabled e.Created d.Enabled e.Enabled ");

  root->Find("b")->SetActive(false);
  root->Find("b")->SetActive(true);
  EXPECT_EQ(Heard(), "b.Disabled b.Enabled ");
  // Switching off the component ends f's Frame but gives no Disabled; that comes when the root
  // goes.
  root->Find("f")->Get<Recorder>()->SwitchOn(false);
  Steps(1);
  EXPECT_EQ(Heard(), "b.Started d.Started e.Started a.Frame b.Frame d.Frame e.Frame ");

  Destroy(root);
  EXPECT_EQ(Heard(), "");
  Steps(1);
  EXPECT_EQ(Heard(),
            "a.Disabled b.Disabled d.Disabled e.Disabled f.Disabled "
            "a.Destroyed b.Destroyed d.Destroyed e.Destroyed f.Destroyed ");
}

TEST_F(LifeTest, FailingHooksAreLoggedAndTheFrameGoesOn) {
  Make(R"({"name": "root", "children": [
    {"name": "broken", "components": [{"class": "Recorder", "hides": "nobody"}]},
    {"name": "whole", "components": [{"class": "Recorder"}]}]})");
  // Created threw, and yet broken gets its Enabled.
  EXPECT_EQ(Heard(), "broken.Created whole.Created broken.Enabled whole.Enabled ");
  std::string log = TakeLog();
  EXPECT_NE(log.find("Recorder of broken, Created"), std::string::npos) << log;
}

TEST_F(LifeTest, FirstCallsComeAfterCreatedAndOnlyOnce) {
  Object* root = Make(R"({"name": "root", "children": [
    {"name": "on", "components": [{"class": "Recorder"}]},
    {"name": "off", "active": false, "components": [{"class": "Recorder"}]}],
    "calls": [{"target": "on:Recorder", "method": "Enabled"}, {"target": "off:Recorder", "method": "Enabled"}]})");
  EXPECT_EQ(Heard(), "on.Created on.Enabled on.Enabled ");
  root->Find("off")->SetActive(true);
  root->Find("off")->SetActive(false);
  root->Find("off")->SetActive(true);
  // The call to the hidden object waits for its first waking: hook and call give two Enabled
  // there, the second waking gives one.
  EXPECT_EQ(Heard(), "off.Created off.Enabled off.Enabled off.Disabled off.Enabled ");
}

class TestSleeper : public Component {
 public:
  bool woke = false;
  void Created() override {
    // Runs up to the wait for the next frame; hiding the object must drop the rest.
    Run(Wait());
    object->SetActive(false);
  }
  Task Wait() {
    co_await NextFrame();
    woke = true;
  }
};
COMPONENT(TestSleeper, Component) {}

TEST_F(LifeTest, HidingInCreatedEndsItsTasks) {
  auto* sleeper = NewObject("sleeper")->Add<TestSleeper>();
  Steps(2);
  EXPECT_FALSE(sleeper->woke);
}
