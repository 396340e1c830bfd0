#pragma once
#include "objects/pickups/boxes/item_dropper.h"

// The video that opens a bubble.
struct VideoOffer {
  std::string placement;
  std::function<void()> report;      // to the analytics, once it has paid
  std::function<void()> impression;  // instead of the usual report when it begins
  bool resumes = false;              // the ball moves on afterwards
};

// The base of the winged bubbles that hold something for the ball. A free one opens at a touch, the others after a
// rewarded video. Some are droppable too, so the base is a template; its bodies stand in the .cpp.
template <class Base>
class OfferBubbleOf : public Base {
 public:
  bool m_isFree = false;
  Ref<FigureView> m_background;  // the bubble, with the clips "Free-form", "Try-form" and "close-wings"
  Ref<Object> m_iconAds;         // tells of the video
  TemplateAsset m_explodeEff;
  Sound m_audioEatItem;

  void UpdateForm();

  void Started() override;
  void AreaEntered(Collider* other) override;

 protected:
  virtual VideoOffer Offer() const { return {}; }
  virtual void Touched(Collider* hero) {}                // before anything else
  virtual void Taken() {}                                // before the wings close: gives what must not be lost
  virtual void Opened() = 0;                             // the bubble has burst: gives what was inside
  virtual bool IconFollowsForm() const { return true; }  // else it stays as the level has it
  void CloseWings();                                     // and then bursts

 private:
  void ReportToken();  // the video earned one, even if the player leaves before the bubble has burst
  bool Take();         // false when that has happened before
  void Burst();

  Ref<Object> m_adsTokenIcon;  // the child "token", if there is one
  bool m_taken = false;
};

using OfferBubble = OfferBubbleOf<Component>;
using DropableBubble = OfferBubbleOf<Dropable>;
