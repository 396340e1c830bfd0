/*
 * Keeps the heart text current, sends icon copies from a cell to the player's picture, and
 * switches cells between on sale and sold out. A cell looks for its store among its parents, so it
 * has to lie below an ItemStore.
 */
#include "meta/store/item_store.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "meta/rewards/icon_flight.h"

COMPONENT(ItemStore, PopupBase) { FIELDS(m_liveObj, m_heartText, m_avatar, m_destination); }
COMPONENT(VeiledCell, Component) { FIELDS(m_mask); }
COMPONENT(StoreItemUI, VeiledCell) { FIELDS(m_iconImage, m_getButton, m_soldOutText, m_valueText); }

namespace {
constexpr float kScatter = 200, kVeil = 0.5f;
}

void ItemStore::Created() {
  m_liveObj->SetActive(false);
  auto showHearts = [this](int hearts) { m_heartText->text = std::to_string(hearts); };
  showHearts(MainModel::totalHeart);
  MainController::updateHeartEvent.Listen(this, showHearts);
  m_avatar->image = ConfigLoader::instance->config.GetPlayerAvatar(MainModel::currentSkin(), PlayMode::Normal, false);
}

void ItemStore::Receive(const Object* icon, int count) {
  m_liveObj->SetActive(true);
  for (int i = 0; i < count; ++i) {
    Object* copy = Copy(icon, object);
    // The copy hangs under the popup instead of the cell, so it is moved back onto the icon first.
    copy->SetPosition(icon->Position());
    const Vec2 scattered{Random::Between(-kScatter, kScatter), Random::Between(-kScatter, kScatter)};
    Sequence way(copy);
    // Each copy drifts up to 200 units along either axis for 0.5 to 1.5 s. The random times make
    // the copies arrive one after another.
    way.Append(LocalMoveTo(copy, Vec2(copy->LocalPosition()) + scattered, Random::Between(0.5f, 1.5f)));
    IconFlight{m_destination, {}, 1.5f, [] {}, [] {}}.Append(way, copy);
  }
}

void VeiledCell::UpdateMaskColor(float transparent, float fadeTime) {
  // A fade still running would overwrite the value set here.
  KillTweens(m_mask);
  if (fadeTime == 0)
    m_mask->color.a = transparent;
  else
    FadeTo(m_mask, transparent, fadeTime);
}

void StoreItemUI::ShowSoldOut(bool soldOut, float fadeTime) {
  m_getButton->SetActive(!soldOut);
  m_soldOutText->SetActive(soldOut);
  UpdateMaskColor(soldOut ? kVeil : 0, fadeTime);
}

void StoreItemUI::FlyIcons(int count) { object->GetInParents<ItemStore>()->Receive(m_iconImage, count); }
