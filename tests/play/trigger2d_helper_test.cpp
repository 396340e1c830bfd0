/*
 * Lets a ball meet a coin whose helper passes contacts on to methods named in its template, and
 * compares what the receiver wrote down. Meet builds both objects for one combination of layer,
 * mask and collider kind, runs a few steps and clears them away again. One test covers triggers,
 * the other solid collisions.
 */
#include "play/level/trigger2d_helper.h"

#include "support/world.h"

namespace {
// Has one method for each kind of parameter a contact can be passed as: shared data with its
// sender, the bare collider, the collision, or nothing. The order of the entries in got is the
// order of the calls.
class ContactReceiver : public Component {
 public:
  void OnCoin(std::shared_ptr<CollisionData> data) {
    got.push_back("coin from " + data->sender->name + NameIn(data->data));
  }
  void OnBare(Collider* other) { got.push_back("bare" + NameIn(Ref<Component>(other))); }
  void OnHit(const Collision* collision) { got.push_back("hit by " + collision->object->name); }
  void OnAnything() { got.push_back("anything"); }
  // Expects a reference to a component in the value; std::get throws if it holds something else.
  static std::string NameIn(const Value& value) { return " " + std::get<Ref<Component>>(value)->object->name; }

  std::vector<std::string> got;
};
// Lists the methods by name, which lets a template call them from its "method" entries.
COMPONENT(ContactReceiver, Component) { METHODS(OnCoin, OnBare, OnHit, OnAnything); }
}  // namespace

class Trigger2DHelperTest : public WorldTest {
 protected:
  // A coin that falls through what `meets` says, on the way of a visitor on that layer.
  std::vector<std::string> Meet(const std::string& layer, const std::string& mask, bool trigger) {
    // Doubled braces come out of the format as single ones; {0} takes the mask as JSON text and
    // {1} prints true or false. Of the trigger's entries, "Nobody" names no method and
    // "OnAnything" has no target object, yet the two after them must still be called.
    auto* burst = Make(fmt::format(R"({{"name": "burst", "components": [{{"class": "ContactReceiver"}}], "children": [
      {{"name": "coin", "components": [{{"class": "CircleCollider", "radius": 1, "isTrigger": {1}}},
        {{"class": "Trigger2DHelper", "m_layerMask": {0},
          "m_onTriggerEnter2D": [{{"gameObject": "", "method": "Nobody"}}, {{"method": "OnAnything"}},
            {{"sender": "coin", "gameObject": "", "method": "OnCoin"}}, {{"gameObject": "", "method": "OnBare"}}],
          "m_onCollisionEnter2D": [{{"gameObject": "", "method": "OnHit"}}, {{"gameObject": "", "method": "OnAnything"}}],
          "m_onCollisionExit2D": [{{"gameObject": "", "method": "OnAnything"}}]}}]}}]}})",
                                   mask, trigger));
    auto* visitor = Make(R"({"name": "ball", "components": [
      {"class": "Body", "gravityScale": 0}, {"class": "CircleCollider", "radius": 1}]})");
    // Must come before the first step, since the mask is compared with the visitor's layer when
    // they touch. Both circles lie at the origin, so they overlap from the start.
    visitor->SetLayer(LayerNamed(layer));
    Steps(3);
    // A copy taken before anything is destroyed, so an exit caused by the clearing up can't get
    // into the result. The step afterwards lets the destruction settle before the next meeting.
    auto got = burst->Get<ContactReceiver>()->got;
    Destroy(visitor);
    Destroy(burst);
    Steps(1);
    return got;
  }
  using Names = std::vector<std::string>;
};

TEST_F(Trigger2DHelperTest, SendsAcceptedContactsOnWithTheirSender) {
  EXPECT_EQ(Meet("player", "[]", true), (Names{"coin from coin ball", "bare ball"}));
  // The missing method is reported by name in the log instead of stopping the calls after it.
  EXPECT_NE(TakeLog().find("Nobody"), std::string::npos);
  // An empty mask lets every layer tried here through; a filled one only those it names, so the
  // monster gets no call at all.
  EXPECT_EQ(Meet("player", R"(["player"])", true), (Names{"coin from coin ball", "bare ball"}));
  EXPECT_EQ(Meet("monster", R"(["player"])", true), Names{});
}

TEST_F(Trigger2DHelperTest, SendsCollisionsToo) {
  EXPECT_EQ(Meet("player", "[]", false), (Names{"hit by ball", "anything"}));
  EXPECT_EQ(Meet("monster", R"(["player"])", false), Names{});
}
