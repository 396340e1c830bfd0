#include "play/display/pickup_flights.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "play/display/game_play_scene.h"

namespace {
constexpr int kMostCoins = 10;
constexpr float kBend = 100;  // how far a star's path swings out
}  // namespace

void PickupFlights::Listen() {
  auto special = [this](const char* name) {
    return [this, name](Vec3 position) { Fly(Item(name), position, {0.5f, 0.5f, 0.8f, Ease::OutBack}, {}); };
  };
  GameController::updateHeartEvent.Listen(m_display, [this](int hearts, std::optional<Vec3> position) {
    if (position) Fly(Item("item-heart"), *position, {}, [this, hearts] { m_display->ShowHearts(hearts); });
  });
  GameController::updateLuckySpinToken.Listen(m_display, special("item-lucky-spin-token"));
  GameController::updateEventCurrencyEvent.Listen(m_display, [this](Vec3 position) {
    Fly(Item("item-event-currency"), position, {0.1f, 0, 1},
        [this] { m_display->m_eventCurrencyText->text = std::to_string(MainModel::eventCurrency); });
  });
  GameController::collectPreTreasureKeyEvent.Listen(
      m_display, [fly = special("item-pre-treasure-key")](int, Vec3 position) { fly(position); });
  GameController::collectPreTreasureChestEvent.Listen(
      m_display, [fly = special("item-pre-treasure-chest")](int, Vec3 position) { fly(position); });
  GameController::updatePointEvent.Listen(
      m_display, [this](int remainPoint, std::optional<Vec3> position, int direction) {
        int index = maxPoint - 1 - remainPoint;
        position ? FlyStar(index, *position, direction) : m_display->FillStar(index);
      });
  GameController::getCoinAdsEvent.Listen(m_display, [this](int value, std::optional<Vec3> position) {
    if (value > 0 && position && !m_rain.Running())
      m_rain = m_display->Run(IRainCoins(std::min(value, kMostCoins), *position));
  });
  GameController::buffHeartEvent.Listen(m_display, [this](Vec2 savePoint) { FlyHeartTo(savePoint); });
}

Object* PickupFlights::Item(const char* name) const { return m_display->m_avatar->object->Parent()->Find(name); }

// The canvas lies over the same camera's view, so a point of the level is also its point on the display.
Vec3 PickupFlights::OnDisplay(const Vec3& levelPoint) const { return {levelPoint.x, levelPoint.y, 0}; }

void PickupFlights::Fly(Object* item, const Vec3& from, const Flight& flight, std::function<void()> done) {
  if (!item) return;
  KillTweens(item);
  item->SetActive(true);
  item->SetPosition(OnDisplay(from));
  item->SetLocalScale(0);
  auto* look = item->GetInChildren<ImageView>();
  look->color.a = 1;
  ScaleTo(item, 1, flight.appear).Ease(flight.ease).OnComplete([=, this] {
    LocalMoveTo(item, Vec2(m_display->m_avatar->object->LocalPosition()), flight.time)
        .Delay(flight.delay)
        .Ease(Ease::InCubic)
        .OnComplete([=] {
          ScaleTo(item, 0, 0.5f);
          FadeTo(look, 0, 0.5f).OnComplete([=] {
            item->SetActive(false);
            if (done) done();
          });
        });
  });
}

void PickupFlights::FlyStar(int index, const Vec3& from, int direction) {
  auto slots = m_display->m_pointObject->Find("points")->Children();
  Object* star = Item("item-star");
  if (index < 0 || index >= std::ssize(slots) || !star) return m_display->FillStar(index);
  KillTweens(star);
  star->SetActive(true);
  star->SetPosition(OnDisplay(from));
  star->SetLocalScale(2);
  Vec3 start = star->LocalPosition();
  Vec3 end = star->Parent()->ToLocal(slots[index]->Position());
  Vec3 path[] = {start, start + Vec3(direction * kBend, kBend, 0), end};
  ScaleTo(star, 1, 0.8f);
  LocalFollowPath(star, path, 0.8f, PathKind::CatmullRom).Ease(Ease::InCubic).OnComplete([=, this] {
    m_display->FillStar(index);
    star->SetActive(false);
  });
}

// --- The heart that brings the ball back ---

void PickupFlights::FlyHeartTo(Vec2 savePoint) {
  if (MainModel::freeLiveIngame >= 1) {
    GameController::DoRevival();
    m_display->ShowHearts(MainModel::totalHeart);
  } else {
    m_display->Run(IRevival(savePoint));
  }
}

Task PickupFlights::IRevival(Vec2 savePoint) {
  co_await Seconds(1);
  Object* heart = Item("item-heart");
  auto* look = heart->GetInChildren<ImageView>(true);
  heart->SetActive(true);
  heart->SetPosition(m_display->m_avatar->object->Position());
  heart->SetLocalScale(0);
  look->color.a = 0;
  ScaleTo(heart, 1, 0.5f);
  co_await FadeTo(look, 1, 0.5f);
  co_await MoveTo(heart, savePoint, 0.8f).Ease(Ease::InCubic);
  heart->SetActive(false);
  GameController::DoRevival();
  m_display->ShowHearts(MainModel::totalHeart);
}

// --- Coins that an ad or a chest gave ---

Task PickupFlights::IRainCoins(int count, Vec3 from) {
  m_soundRainCoin = SoundManager::PlaySound(m_display->object->id, "coin-rain", true);
  Object* model = Item("item-coin");
  std::vector<Ref<Object>> coins;
  for (int i = 0; i < count; ++i) {
    Object* coin = Copy(model, model->Parent());
    coin->SetActive(true);
    coin->SetPosition(OnDisplay(from));
    coin->SetLocalScale(0.5f);
    Vec2 scatter{Random::Between(-120.0f, 120.0f), Random::Between(-80.0f, 80.0f)};
    LocalMoveTo(coin, Vec2(coin->LocalPosition()) + scatter, 0.1f);
    coins.emplace_back(coin);
    co_await Seconds(0.05f);
  }
  co_await Seconds(0.1f);
  m_soundRainCoin.Release();
  Vec3 target = m_display->m_avatar->object->Position();
  for (auto& coin : coins) {
    Vec3 start = coin->Position();
    Vec3 path[] = {start, start + Vec3(-1, 1, 0), target};
    FollowPath(coin, path, 0.8f, PathKind::CatmullRom).Ease(Ease::InCubic).OnComplete([this, coin] {
      SoundManager::PlaySound(m_display->object->id, "collect-coin");
      ScaleTo(coin, 3, 0.5f);
      FadeTo(coin->GetInChildren<ImageView>(), 0, 0.5f).OnComplete([coin] { Destroy(coin); });
    });
    co_await Seconds(0.1f);
  }
}
