// The interface on the real loop: places on the canvas are in canvas units from its middle.
#include <SDL.h>

#include "support/world.h"

namespace {

// Gives each test a camera and a canvas that have already run one frame. The helpers below feed
// input and then run a frame, because what is fed is first noticed by the next Step; a test that
// needs two things in the same frame feeds Input itself.
class InterfaceTest : public WorldTest {
 protected:
  InterfaceTest() {
    m_camera = NewObject("camera");
    m_camera->Add<Camera>();
    m_canvas = NewObject("canvas");
    m_canvas->Add<Canvas>();
    Steps(1);
  }

  Object* Show(std::string_view json) {
    Object* shown = Make(json, m_canvas);
    Steps(1);
    return shown;
  }
  // Turns canvas units from the middle, with y up, into fractions of the screen from the top left
  // corner, with y down. The middle becomes {0.5, 0.5}; on a canvas 1080 high, y = 300 becomes 0.5
  // - 300 / 1080 = 0.22.
  static Vec2 OnScreen(Vec2 place) {
    Vec2 size = Canvas::Size();
    return {0.5f + place.x / size.x, 0.5f - place.y / size.y};
  }
  void Press(int finger, Vec2 place) {
    Input::FeedTouch(finger, OnScreen(place), true);
    Steps(1);
  }
  void Slide(int finger, Vec2 place) {
    Input::FeedTouchMove(finger, OnScreen(place));
    Steps(1);
  }
  void Lift(int finger) {
    // The place given with a lift is the screen's corner, not the finger's. Taps still count where
    // the finger was last, so only Press and Slide decide what is hit.
    Input::FeedTouch(finger, {}, false);
    Steps(1);
  }
  void Tap(Vec2 place) {
    Press(0, place);
    Lift(0);
  }

  Object *m_camera = nullptr, *m_canvas = nullptr;
};

// Counts the taps that reach its object and writes down each pause it is told of. The words end in
// a blank, which the expected strings must have too.
class TestTaps : public Component {
 public:
  int count = 0;
  std::string pauses;
  void Tapped() override { ++count; }
  void AppPaused(bool paused) override { pauses += paused ? "paused " : "resumed "; }
};
COMPONENT(TestTaps, Component) {}

class TestMeasure : public Component {
 public:
  // Static, so that a test can read it without looking up the component that Make has built deep
  // inside a template.
  static inline Vec2 inCreated;
  void Created() override { inCreated = Get<Rect>()->ActualSize(); }
};
COMPONENT(TestMeasure, Component) {}

}  // namespace

TEST_F(InterfaceTest, FingersSlideBetweenZones) {
  // Each zone is 200 wide: the left one spans -500 to -300 and the right one -300 to -100, so they
  // meet without a gap, while the third stands apart at 300 to 500.
  auto zone = [&](float x) {
    auto* object = Show(R"({"components": [{"class": "Rect", "size": [200, 200]}, {"class": "TouchZone"}]})");
    object->Get<Rect>()->SetAnchored({x, 0});
    return object->Get<TouchZone>();
  };
  TouchZone *left = zone(-400), *right = zone(-200), *jump = zone(400);
  auto expect = [&](bool onLeft, bool onRight, bool onJump) {
    EXPECT_EQ(left->Pressed(), onLeft);
    EXPECT_EQ(right->Pressed(), onRight);
    EXPECT_EQ(jump->Pressed(), onJump);
  };
  Press(1, {-400, 0});
  expect(true, false, false);
  Press(2, {400, 0});
  expect(true, false, true);
  Slide(1, {-200, 0});
  expect(false, true, true);
  // No touch is fed here. The zones must stay under the fingers although the camera has moved in
  // the world.
  m_camera->SetPosition({50, 20});  // the level rolls by below resting fingers
  Steps(2);
  expect(false, true, true);
  // The zone ends 100 above its middle, so at 300 the finger is outside and the zone lets go,
  // though the finger is still down.
  Slide(2, {400, 300});
  expect(false, true, false);
  // Finger 2 joins finger 1 on the right zone; when finger 1 lifts, the zone has to stay pressed
  // for the one that remains.
  Slide(2, {-200, 20});  // two fingers on one zone
  Lift(1);
  expect(false, true, false);
  // Finger 2 is never lifted, so it is the hiding alone that must end the press.
  right->object->SetActive(false);  // under a resting finger
  Steps(1);
  expect(false, false, false);
}

TEST_F(InterfaceTest, AShortTapIsSeen) {
  auto* zone = Show(R"({"components": [{"class": "Rect"}, {"class": "TouchZone"}]})")->Get<TouchZone>();
  // Down and up are both fed before a single frame runs, as happens when a tap is shorter than a
  // frame. The press must show for one whole frame and the release in the next, or game code that
  // asks once per frame would miss it.
  Input::FeedTouch(1, {0.5f, 0.5f}, true);
  Input::FeedTouch(1, {0.5f, 0.5f}, false);
  Input::FeedKey(Key::Space, true);
  Input::FeedKey(Key::Space, false);
  Steps(1);
  EXPECT_TRUE(zone->Pressed());
  EXPECT_TRUE(Input::Pressed(Key::Space) && Input::Held(Key::Space));
  Steps(1);
  EXPECT_FALSE(zone->Pressed());
  EXPECT_TRUE(Input::Released(Key::Space) && !Input::Held(Key::Space));
}

TEST_F(InterfaceTest, ImagesBlockWhatLiesBehind) {
  // A collider in the world takes taps as well, as long as nothing on the canvas lies over it.
  Object* ground = Make(R"({"components": [{"class": "CircleCollider", "radius": 3}, {"class": "TestTaps"}]})");
  auto* level = ground->Get<TestTaps>();
  Steps(1);
  Tap({});
  EXPECT_EQ(level->count, 1);

  auto* button = Show(R"({"components": [{"class": "Rect"}, {"class": "Button"}, {"class": "TestTaps"}],
    "children": [{"components": [{"class": "Rect"}, {"class": "ImageView"}]}]})")
                     ->Get<TestTaps>();
  Tap({});
  EXPECT_EQ(button->count, 1) << "the picture on a button belongs to it";
  EXPECT_EQ(level->count, 1);

  // Anchors from 0 to 1 with size 0 stretch the cover over the whole canvas. Its colour has alpha
  // 0, so it blocks taps without being seen.
  Object* cover = Show(R"({"components": [{"class": "CanvasGroup"},
    {"class": "Rect", "anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]},
    {"class": "ImageView", "color": [0, 0, 0, 0]}]})");
  Tap({});
  // 150 above the middle is beside the button but still over the circle, so this tap would reach
  // the level if the cover let it through.
  Tap({0, 150});
  EXPECT_EQ(button->count, 1);
  EXPECT_EQ(level->count, 1);

  // The group switches off the blocking of its own image, and both taps arrive again: the first at
  // the button, the second at the level.
  cover->Get<CanvasGroup>()->takesTaps = false;
  Tap({});
  Tap({0, 150});
  EXPECT_EQ(button->count, 2);
  EXPECT_EQ(level->count, 2);
}

// Makes an App for each screen shape instead of using the fixture, which holds one App of its own.
// The canvas is 1080 high in both: 1280 x 720 gives 1920 x 1080 and 1000 x 750 gives 1440 x 1080.
TEST(InterfaceAnchors, FollowTheScreen) {
  for (auto [width, height] : {std::pair(1280, 720), std::pair(1000, 750)}) {
    App app{AppOptions{.window = false, .width = width, .height = height, .assets = ASSETS}};
    Object* canvas = NewObject("canvas");
    canvas->Add<Canvas>();
    Object* panel = Instantiate(Template::Parse(R"({
      "components": [{"class": "Rect", "anchorMin": [0, 0], "anchorMax": [1, 1], "size": [-100, 0]}],
      "children": [{"name": "corner", "components": [
        {"class": "Rect", "anchorMin": [1, 1], "anchorMax": [1, 1], "anchored": [-130, -280]}]}]})",
                                                "test"),
                                canvas);
    auto* rect = panel->Find("corner")->Get<Rect>();
    // Between spread anchors the size is added to the parent's, so -100 makes the panel 1820 wide
    // on a canvas of 1920. The corner's place counts from the panel's upper right: 910 - 130 = 780
    // and 540 - 280 = 260 from its middle.
    Vec2 screen{1080.0f * width / height, 1080}, inside = screen - Vec2{100, 0};
    EXPECT_EQ(panel->Get<Rect>()->ActualSize(), inside);
    EXPECT_EQ(Vec2(rect->object->LocalPosition()), inside / 2 - Vec2(130, 280));

    rect->object->SetLocalPosition(Vec2{});  // both ways of writing move the same thing
    // The panel's middle, seen from its upper right corner, is minus half its size: (-910, -540)
    // on the wide screen.
    EXPECT_EQ(rect->Anchored(), inside / -2);
    // Keep::Local holds on to the anchored position, not the local one. The canvas reaches 960 to
    // the right where the panel reached 910, so -910 from the new corner lands at 50; the heights
    // are equal, hence 0.
    rect->object->SetParent(canvas, Keep::Local);
    EXPECT_EQ(Vec2(rect->object->LocalPosition()), Vec2(50, 0)) << "the anchored position is kept";
    Vec2 place = rect->object->Position();
    // Keep::World has to work out a new anchored position instead, so that the object stays where
    // it is seen.
    rect->object->SetParent(panel, Keep::World);
    EXPECT_NEAR(Distance(Vec2(rect->object->Position()), place), 0, 1e-4f);
  }
}

// Two fingers let go at once would begin two things, and a curtain closes in the middle of a frame.
TEST_F(InterfaceTest, WhatWasCoveredInTheSameFrameIsNotTapped) {
  // The curtain reaches 450 to each side and so covers both buttons at -200 and 200 once it is
  // active.
  Object* shown = Show(R"({"components": [{"class": "Rect"}], "children": [
    {"name": "left", "components": [{"class": "Rect", "anchored": [-200, 0]}, {"class": "Button"}]},
    {"name": "right", "components": [{"class": "Rect", "anchored": [200, 0]}, {"class": "Button"}]},
    {"name": "curtain", "active": false, "components": [{"class": "Rect", "size": [900, 900]}, {"class": "ImageView"}]}]})");
  int taps = 0;
  for (const char* side : {"left", "right"})
    shown->Find(side)->Get<Button>()->clickedEvent.Listen(shown->Get<Rect>(), [&] {
      ++taps;
      shown->Find("curtain")->SetActive(true);
    });
  Press(1, {-200, 0});
  Press(2, {200, 0});
  // Fed without a frame of its own, so that Lift brings both releases into one Step. The first tap
  // closes the curtain, and the second must be checked against what is on show by then, not
  // against what was there when the frame began.
  Input::FeedTouch(1, {}, false);
  Lift(2);
  EXPECT_EQ(taps, 1);
}

// Popups grow out of it, and an advert without room stays so.
TEST_F(InterfaceTest, WhatHasShrunkToNothingGetsNoTap) {
  auto* button = Show(R"({"components": [{"class": "Rect"}, {"class": "TestTaps"}]})")->Get<TestTaps>();
  // Shown later, so it lies in front of the button and would take the tap if it had any area. The
  // tap falls 20 off the middle, inside the button but away from the point the picture has shrunk
  // to.
  Show(R"({"scale": [0, 0], "components": [{"class": "Rect"}, {"class": "ImageView"}]})");
  Tap({20, 20});
  EXPECT_EQ(button->count, 1);
}

TEST_F(InterfaceTest, TheCanvasInFrontGetsTheTap) {
  const char* json = R"({"components": [{"class": "Rect"}, {"class": "TouchZone"}]})";
  auto* front = Show(json)->Get<TouchZone>();
  // Both zones lie under the finger. The order decides between them, not which canvas was made
  // last.
  m_canvas->Get<Canvas>()->order += 10;
  Object* later = NewObject("later");
  later->Add<Canvas>();
  auto* behind = Make(json, later)->Get<TouchZone>();
  Steps(1);
  Press(1, {});
  EXPECT_TRUE(front->Pressed());
  EXPECT_FALSE(behind->Pressed());
}

TEST_F(InterfaceTest, ColumnsCloseTheGapOfAHiddenChild) {
  Object* list = Show(R"({"components": [{"class": "Rect", "size": [100, 0]},
      {"class": "Layout", "kind": "Vertical", "spacing": [0, 10], "fitToContent": true}],
    "children": [{"components": [{"class": "Rect", "size": [100, 40]}]},
                 {"components": [{"class": "Rect", "size": [100, 60]}]},
                 {"components": [{"class": "Rect", "size": [100, 40]}]}]})");
  // 40 + 60 + 40 and two gaps of 10 make 160. The top is at 80, so the middle of the first child
  // is at 80 - 20 = 60.
  EXPECT_EQ(list->Get<Rect>()->ActualSize().y, 160);
  EXPECT_EQ(list->Child(0)->LocalPosition().y, 60);
  EXPECT_EQ(list->Child(2)->LocalPosition().y, -60);
  list->Child(1)->SetActive(false);
  Steps(1);
  // The hidden child takes its gap with it: 40 + 10 + 40 = 90, and the last child's middle is at
  // -45 + 20 = -25.
  EXPECT_EQ(list->Get<Rect>()->ActualSize().y, 90);
  EXPECT_EQ(list->Child(2)->LocalPosition().y, -25);
}

TEST_F(InterfaceTest, TogglesReportEachChangeOnce) {
  Object* tabs = Show(R"({"components": [{"class": "Rect"}], "children": [
    {"components": [{"class": "Rect", "anchored": [-200, 0]}, {"class": "Toggle", "exclusive": true, "startsOn": true}]},
    {"components": [{"class": "Rect", "anchored": [200, 0]}, {"class": "Toggle", "exclusive": true}]}]})");
  auto *first = tabs->Child(0)->Get<Toggle>(), *second = tabs->Child(1)->Get<Toggle>();
  std::string heard;
  first->changedEvent.Listen(first, [&](bool on) { heard += on ? "1on " : "1off "; });
  second->changedEvent.Listen(second, [&](bool on) { heard += on ? "2on " : "2off "; });
  // It is on from the start, so setting it again is no change. A tap on it can't turn it off
  // either, since an exclusive toggle goes off only when another one goes on.
  first->Set(true);
  Tap({-200, 0});
  EXPECT_EQ(heard, "") << "the open tab stays open";
  Tap({200, 0});
  second->Set(true);
  // The one that goes off is told first. The second Set(true) changes nothing and adds nothing.
  EXPECT_EQ(heard, "1off 2on ");
}

TEST_F(InterfaceTest, PagesSnapAndAreReported) {
  Object* view = Show(R"({"components": [{"class": "Rect", "size": [600, 400]},
      {"class": "ScrollView", "content": "pages", "horizontal": true, "vertical": false, "snaps": true}],
    "children": [{"name": "pages", "components": [{"class": "Rect", "size": [0, 400]},
        {"class": "Layout", "fitToContent": true}],
      "children": [{"components": [{"class": "Rect", "size": [600, 400]}]},
                   {"components": [{"class": "Rect", "size": [600, 400]}]},
                   {"components": [{"class": "Rect", "size": [600, 400]}]}]}]})");
  auto* scroll = view->Get<ScrollView>();
  std::vector<int> heard;
  scroll->pageEvent.Listen(scroll, [&](int page) { heard.push_back(page); });
  // Waits until the glide is over, then empties the list, so that each call sees only the pages
  // told since the last one. Three pages of 600 make the content 1800 wide: page 0 is in the
  // middle at x = 600, page 1 at 0 and page 2 at -600.
  auto expect = [&](const std::vector<int>& pages, float pageInMiddle) {
    RunSeconds(0.6f);
    EXPECT_EQ(std::exchange(heard, {}), pages);
    EXPECT_NEAR(view->Find("pages")->LocalPosition().x, 600 - 600 * pageInMiddle, 0.01f);
  };
  scroll->GoToPage(2);
  EXPECT_TRUE(heard.empty()) << "told with the late frame, not inside the call";
  expect({2}, 2);
  // A jump to the page already shown is still reported.
  scroll->GoToPage(2, false);
  expect({2}, 2);
  // There is no page 7: the view stays on the last one and tells nothing.
  scroll->GoToPage(7);
  expect({}, 2);
  // Moves the content behind the view's back to where page 1 is in the middle; the view must
  // notice and report it.
  view->Find("pages")->SetLocalPosition(Vec2{});
  expect({1}, 1);

  // Goes in four frames of a quarter each, 62.5 apiece for 250, as a real finger would. 250 is
  // less than half a page, so settling on the nearest page would not be enough to turn it.
  auto swipe = [&](float way) {
    Press(1, {});
    for (int i = 1; i <= 4; ++i) Slide(1, {way * i / 4, 0});
    Lift(1);
  };
  swipe(-250);
  expect({2}, 2);
  swipe(-250);  // past the end it comes back
  expect({}, 2);
}

TEST_F(InterfaceTest, ADragIsNoTap) {
  Object* list =
      Show(R"({"components": [{"class": "Rect", "size": [400, 400]}, {"class": "ScrollView", "content": "all"}],
    "children": [{"name": "all", "components": [{"class": "Rect", "size": [400, 900]}], "children": [
      {"components": [{"class": "Rect", "size": [400, 100]}, {"class": "Button"}, {"class": "TestTaps"}]}]}]})");
  auto* entry = list->Find("all")->Child(0)->Get<TestTaps>();
  Press(1, {});
  // About 7 units away from the press, which still counts as a tap.
  Slide(1, {5, 5});
  Lift(1);
  EXPECT_EQ(entry->count, 1) << "a finger is never quite still";
  Press(1, {});
  // 40 units turn the press into a scroll, so the button under the finger must not be tapped. The
  // content is 900 high in a view of 400 and has room to move.
  Slide(1, {0, 40});
  Lift(1);
  EXPECT_EQ(entry->count, 1);
  EXPECT_GT(list->Find("all")->LocalPosition().y, 30);
  RunSeconds(1);
  // A button whose press was taken over by a scroll must come back to its full size.
  EXPECT_EQ(entry->object->LocalScale(), Vec2(1, 1));
}

TEST_F(InterfaceTest, TheKeyboardReachesWhatATapWould) {
  const char* button = R"({"components": [{"class": "Rect"}, {"class": "Button"}, {"class": "TestTaps"}]})";
  auto press = [&](Key key) {
    Input::FeedKey(key, true);
    Input::FeedKey(key, false);
    // The press shows in the first frame and the release in the second, so both are over before
    // the next key.
    Steps(2);
  };
  auto* behind = Show(button)->Get<TestTaps>();
  Input::Select(behind->object);
  press(Key::Enter);
  EXPECT_EQ(behind->count, 1);
  Object* popup = Show(R"({"components": [{"class": "Rect", "size": [900, 900]}, {"class": "ImageView"}]})");
  auto* close = Make(button, popup)->Get<TestTaps>();
  close->Get<Rect>()->SetAnchored({300, 300});
  // The button behind is covered now, so Enter must not reach it although it was selected. Nothing
  // else is tapped either, since the last count for the popup's button is 1.
  press(Key::Enter);
  press(Key::Tab);
  press(Key::Enter);
  EXPECT_EQ(behind->count, 1);
  EXPECT_EQ(close->count, 1);
}

TEST_F(InterfaceTest, EnterTapsTheMainButtonAndTabShowsWhereOneIs) {
  auto press = [&](Key key) {
    Input::FeedKey(key, true);
    Input::FeedKey(key, false);
    Steps(2);
  };
  // The middle of the keyboard's mark in the world, or {-1, -1} if there is none, which lies on
  // neither button.
  auto marked = [] {
    auto* mark = FindObject("keyboard-mark");
    return mark ? Vec2(mark->Get<Look>()->WorldBounds().center) : Vec2{-1, -1};
  };
  Object* screen =
      Show(R"({"components": [{"class": "Rect", "size": [1200, 900]}, {"class": "ImageView"}], "children": [
    {"components": [{"class": "Rect", "anchored": [-300, 0]}, {"class": "Button"}, {"class": "TestTaps"}]},
    {"components": [{"class": "Rect", "anchored": [300, 0]}, {"class": "Button", "isMain": true}, {"class": "TestTaps"}]}]})");
  Object *other = screen->Child(0), *main = screen->Child(1);
  auto* canvas = screen->GetInParents<Canvas>();
  canvas->order += 10;  // as popups stand over the display
  Tap({0, 300});        // beside the buttons
  // Nothing has been chosen with Tab, so Enter goes to the button with isMain, though it is the
  // second child.
  press(Key::Enter);
  EXPECT_EQ(main->Get<TestTaps>()->count, 1);
  // The first Tab marks the main button, the one Enter would tap; the next moves on and comes
  // round to the other.
  press(Key::Tab);
  EXPECT_NEAR(Distance(marked(), main->Position()), 0, 0.01f);
  // The mark must be drawn above a canvas that has itself been raised, or a popup would hide it.
  EXPECT_GT(FindObject("keyboard-mark")->Get<SortingGroup>()->order, canvas->order);
  press(Key::Tab);
  EXPECT_NEAR(Distance(marked(), other->Position()), 0, 0.01f);
  press(Key::Enter);
  EXPECT_EQ(other->Get<TestTaps>()->count, 1);
  // Going back to the finger takes the mark away.
  Tap({0, 300});
  EXPECT_FALSE(FindObject("keyboard-mark"));
}

TEST_F(InterfaceTest, EscapeTapsTheWayBackOfWhatIsOpen) {
  auto escape = [&] {
    Input::FeedKey(Key::Escape, true);
    Input::FeedKey(Key::Escape, false);
    Steps(2);
  };
  const char* screen = R"({"components": [{"class": "Rect", "size": [900, 900]}, {"class": "ImageView"}], "children": [
    {"components": [{"class": "Rect"}, {"class": "Button", "isBack": true}, {"class": "TestTaps"}]},
    {"components": [{"class": "Rect", "anchored": [0, 300]}, {"class": "TextInput"}]}]})";
  // Two equal screens in the same place: the one shown last covers the other, so Escape may reach
  // only its back button.
  Object *behind = Show(screen), *popup = Show(screen);
  auto taps = [](Object* screen) { return screen->Child(0)->Get<TestTaps>()->count; };
  escape();
  EXPECT_EQ(std::pair(taps(behind), taps(popup)), std::pair(0, 1));
  // Hits the popup's text field, which then takes the first Escape for itself; only the next one
  // goes back.
  Tap({0, 300});
  escape();  // ends the typing
  EXPECT_EQ(taps(popup), 1);
  escape();
  EXPECT_EQ(taps(popup), 2);
  Destroy(popup);
  Steps(1);
  escape();
  EXPECT_EQ(taps(behind), 1);
}

TEST_F(InterfaceTest, AnEndlessListScrollsOn) {
  auto* list = Show(R"({"components": [{"class": "Rect", "size": [400, 400]},
      {"class": "ScrollView", "content": "rows", "endless": true}],
    "children": [{"name": "rows", "components": [{"class": "Rect", "size": [400, 600]}]}]})")
                   ->Get<ScrollView>();
  // The content is only 200 higher than the view, so a list with ends could not follow five drags
  // of 180, which is 900 in all.
  float start = list->content->LocalPosition().y;
  for (int i = 0; i < 5; ++i) {
    // Calls the view directly rather than feeding touches, so no part of the way is spent on
    // telling a drag from a tap and the sum can be checked to one unit.
    list->DragBegan(list->object->ToWorld(Vec2{0, 0}));
    list->Dragged(list->object->ToWorld(Vec2{0, 180}));
    list->DragEnded();
    RunSeconds(0.5f);
  }
  EXPECT_NEAR(list->content->LocalPosition().y - start, 900, 1);
}

TEST_F(InterfaceTest, ACanvasHasItsSizeBeforeItsChildrenWake) {
  Make(R"({"components": [{"class": "Canvas"}], "children": [{"components": [
    {"class": "Rect", "anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]}, {"class": "TestMeasure"}]}]})");
  // No frame has run since Make, so the stretched child can have measured the full size in Created
  // only if the canvas set its own before that.
  EXPECT_EQ(TestMeasure::inCreated, Canvas::Size());
}

TEST_F(InterfaceTest, TypingStopsAtTheLimit) {
  Object* field = Show(R"({"components": [{"class": "Rect"}, {"class": "TextInput", "label": "text", "limit": 4}],
    "children": [{"name": "text", "components": [{"class": "Rect"}, {"class": "TextView"}]}]})");
  auto* input = field->Get<TextInput>();
  std::string finished;
  input->finishedEvent.Listen(input, [&](const std::string& text) { finished = text; });
  Input::FeedText("lost");  // nobody types yet
  Steps(1);
  Tap({});
  // Each \b removes a whole letter, though ë has two bytes, which leaves "Z". Then ö, e and y fill
  // the four places and s is dropped; the limit counts letters, not bytes.
  Input::FeedText("Zoë\b\böeys");
  Steps(1);
  EXPECT_EQ(input->Text(), "Zöey");
  // A tap outside the field ends the typing and sends finishedEvent.
  Tap({500, 500});
  EXPECT_EQ(finished, "Zöey");
  EXPECT_EQ(field->Find("text")->Get<TextView>()->text, "Zöey");
}

TEST_F(InterfaceTest, ThePauseIsToldOncePerChange) {
  auto* hears = NewObject("hears")->Add<TestTaps>();
  // SDL takes pushed events only while its event subsystem runs. It counts its users, so the call
  // to quit below takes back just this one.
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  // Minimizing comes when the focus is already lost, so three events make only two changes.
  for (auto change : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_FOCUS_GAINED}) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = static_cast<Uint8>(change);
    SDL_PushEvent(&event);
    Steps(1);
  }
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
  EXPECT_EQ(hears->pauses, "paused resumed ");
}

// Sizes are relative to the 40 passed in: 20 gives 0.5 and 150% gives 1.5. Each size or color tag
// that is understood starts a new run, even an empty one, while br only adds a line break to the
// current run. Unknown or malformed tags stay in the text as written.
TEST(TextLayout, RichTextKnowsItsTagsOnly) {
  struct Case {
    const char* text;
    std::vector<TextRun> runs;
  };
  Color red{1, 0, 0, 1};
  for (auto& [text, runs] : std::vector<Case>{
           {"a<br>b", {{"a\nb", 1, {}}}},
           {"<size=150%>Big</size> small", {{"", 1, {}}, {"Big", 1.5f, {}}, {" small", 1, {}}}},
           {"<size=20><color=#ff0000>x", {{"", 1, {}}, {"", 0.5f, {}}, {"x", 0.5f, red}}},
           {"1 < 2 <b> <size=x> <", {{"1 < 2 <b> <size=x> <", 1, {}}}},
           {"</size></color>end", {{"", 1, {}}, {"", 1, {}}, {"end", 1, {}}}},
       })
    EXPECT_EQ(RichText(text, 40), runs) << text;
}
