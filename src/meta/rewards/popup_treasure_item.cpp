/*
 * Puts the gift's picture and caption in place at once, then plays the cover's opening and
 * uncovers the gift when that has ended. The trail to a point in the world runs separately, and
 * its caller can wait for it.
 */
#include "meta/rewards/popup_treasure_item.h"

#include "core/sound_manager.h"

COMPONENT(PopupTreasureItem, Component) {
  FIELDS(m_cover, m_gift, m_lightImage, m_giftIcon, m_text, m_trailPartical, m_audioOpen);
}

namespace {
constexpr float kBestPrizeHeight = 45;  // it has no caption below it
constexpr float kBestPrizeScale = 1.3f, kGiftScale = 0.8f;
constexpr Vec2 kTrailBend{100, 100}, kAboveTarget{0, 25};
}  // namespace

void PopupTreasureItem::Open(const Image& icon, const std::string& caption, bool isBest) {
  m_text->text = caption;
  m_giftIcon->image = icon;
  m_giftIcon->ToNativeSize();
  m_giftIcon->object->SetLocalScale(isBest ? kBestPrizeScale : kGiftScale);
  m_giftIcon->Get<Rect>()->SetAnchored({0, isBest ? kBestPrizeHeight : 0});
  m_lightImage->SetActive(isBest);
  Run(IOpen());
}

Task PopupTreasureItem::IOpen() {
  co_await m_cover->Play("open", false);
  m_cover->object->SetActive(false);
  m_gift->SetActive(true);
  SoundManager::PlaySound(object->id, m_audioOpen);
}

Task PopupTreasureItem::IMoveTrailEffect(Vec2 target, float duration) {
  object->SetLast();  // over its neighbours
  m_trailPartical->SetActive(true);
  // In local coordinates: from the chest's own origin over the bend to a point just above the
  // target.
  const Vec3 way[] = {{}, Vec3(kTrailBend), Vec3(object->ToLocal(target) + kAboveTarget)};
  LocalFollowPath(m_trailPartical, way, duration, PathKind::CatmullRom).Ease(Ease::InCubic);
  // Half a second more than the flight: with a duration of 2, the trail is hidden and the caller
  // resumes after 2.5.
  co_await Seconds(duration + 0.5f);
  m_trailPartical->SetActive(false);
}
