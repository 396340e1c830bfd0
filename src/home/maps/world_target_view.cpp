/*
 * Plays a short scene on a world's map and then starts level m_startLevel + 1. BuildRoute places
 * the islands, and SetUp dresses each one and notes the captives and the first boss. IShowRoute
 * then waits for popups to close, lets the islands grow, wakes boss and captives, and hops the
 * ball to its goal. The route has to be built first, since the tasks read the lists that it fills.
 */
#include "home/maps/world_target_view.h"

#include "core/config/config_loader.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_manager.h"
#include "home/maps/caged_skin.h"
#include "home/maps/level_pages.h"
#include "home/maps/world_level_island.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(WorldTargetView, Component) {
  FIELDS(m_panel, m_background, m_textStars, m_bigIsland, m_containerPage, m_ball, m_soundBallJump, m_soundEndScreen,
         m_soundGrowl, m_soundHelp);
}

namespace {

constexpr float kJumpHeight = 1.3f, kJumpTime = 0.6f, kBetweenHops = 0.9f;
constexpr float kShortRouteY = -160;

void Bounce(WorldLevelIsland* island) {
  const float rest = island->Get<Rect>()->Anchored().y;
  Sequence dip(island->object);
  dip.Append(AnchoredYTo(island->object, rest - 16, 0.1f))
      .Append(AnchoredYTo(island->object, rest, 0.3f).Ease(Ease::OutBack));
}

}  // namespace

std::vector<int> HopsFrom(int startLevel) {
  // A hop to the island where the ball stands is skipped later: from 0 it jumps to 1, from 5 to 3
  // and then 6. For these two starts the last number is the level that begins next, start + 1.
  if (startLevel == 0) return {0, 1};
  return {5, 3, 6};  // he looks back before he goes on
}

int IslandsOfRoute(int startLevel, int bossLevel, int levels) {
  const int last = std::max(bossLevel, std::ranges::max(HopsFrom(startLevel)));
  // With start 0, a boss on 5 and 12 levels: max(5, 1) + 1 = 6 islands. Without a boss here 2 are
  // left, enough for the hop.
  return std::min({last + 1, levels, kLevelsOnPage});
}

void WorldTargetView::Created() { MainController::showWorldTargetEvent.Listen(this, &WorldTargetView::OnShow); }

void WorldTargetView::OnShow(int startLevel, int worldIndex) {
  m_startLevel = startLevel;
  m_worldIndex = worldIndex;
  const int number = ConfigLoader::instance->GetFakeLevelIndex(startLevel, worldIndex);
  MainModel::UpdateLevelIntroWorldTarget(std::to_string(number));
  TrackingManager::Log("WORLD_TARGET_START");
  m_panel->SetActive(true);
  BuildRoute();
  Run(IShowRoute(), Until::Destroyed);
}

// --- The route as it lies there ---

void WorldTargetView::BuildRoute() {
  auto& progress = *ConfigLoader::instance;
  const WorldLevelConfig& world = *progress.GetWorldByIndex(m_worldIndex);
  m_background->image = Load<Texture>(world.background);
  m_textStars->text = std::to_string(MainModel::totalStar);
  Instantiate(Load<Template>(world.worldPrefab).Shared(), m_bigIsland);

  // From level 5 the search is given 6, so the boss on 5 is behind it. The next boss may stand in
  // another world and then doesn't lengthen this route.
  const auto boss = progress.GetNextBossLevel(m_worldIndex, m_startLevel == 0 ? 0 : m_startLevel + 1);
  const bool here = boss && boss->world == progress.GetWorldIndex(&world);
  const int islands = IslandsOfRoute(m_startLevel, here ? boss->level : 0, std::ssize(world.levels));
  const auto island = Load<Template>(world.levelPrefab);
  for (int level = 0; level < islands; ++level) {
    m_islands.push_back(Instantiate(island.Shared(), m_containerPage)->Get<WorldLevelIsland>());
    SetUp(m_islands.back(), level);
  }
  if (islands <= kLevelsOnPage / 2) m_containerPage->Get<Rect>()->SetAnchoredY(kShortRouteY);  // only the upper half
  // Only now do the islands have their places. The start island must be among them, or at()
  // throws.
  m_ball->object->SetPosition(m_islands.at(m_startLevel)->m_ball->object->Position());
}

void WorldTargetView::SetUp(WorldLevelIsland* island, int level) {
  auto& progress = *ConfigLoader::instance;
  const bool ahead = level > m_startLevel;
  island->Get<Rect>()->SetAnchored(PlaceOnPage(level));
  island->UpdateText(ConfigLoader::GetLevelString(m_worldIndex, level, ""));
  island->UpdateIcon(ahead);
  island->DisplayStar(!ahead, progress.LoadLevelPoint(m_worldIndex, level));
  island->ActivateFlag(level == 11);
  // Hidden by its size until IGrowIslands scales it up.
  if (ahead) island->object->SetLocalScale(0);

  const std::string& path = progress.GetLevel(m_worldIndex, level, PlayMode::Normal)->levelPath;
  if (path.find("_skin") != std::string::npos) {
    // Captives are shown only on islands still ahead, and their cages appear later, in
    // ICallForHelp.
    if (!ahead) return;
    island->m_ballCageSpine->SetSkin(CagedSkin(m_worldIndex, level));
    m_captives.push_back(island);
  } else if (path.find("boss") != std::string::npos && progress.worldLevel == m_worldIndex) {
    if (level == 5 && m_startLevel >= 5) return;  // beaten
    island->m_bossSpine->SetSkin(MapBossSkin(path));
    island->m_bossSpine->object->SetActive(true);
    // Levels are set up in rising order, so the lowest boss shown is the one that growls.
    if (!m_boss) m_boss = island;
  }
}

// --- What happens on it ---

Task WorldTargetView::IShowRoute() {
  co_await NextFrame();  // popups for the same level open over it
  co_await WaitUntil([] { return !PopupManager::Instance || PopupManager::Instance->IsEmpty(); });
  co_await IGrowIslands();
  co_await IWakeIslands();

  co_await Seconds(0.25f);
  const std::vector<int> hops = HopsFrom(m_startLevel);
  int at = m_startLevel;
  for (int next : hops) {
    if (next == at || next >= std::ssize(m_islands)) continue;
    co_await IHop(m_islands[at], m_islands[next]);
    at = next;
  }
  m_islands[at]->UpdateIcon(false);
  co_await Seconds(0.1f);
  Play(m_soundEndScreen);
  co_await Seconds(0.15f);
  TrackingManager::Log("WORLD_TARGET_DONE");
  MainController::PlayGame(m_worldIndex, m_startLevel + 1, PlayMode::Normal, false, false);
  MainController::GetTopUser(ConfigLoader::instance->GetFakeLevelIndex(m_startLevel + 1, m_worldIndex));
}

Task WorldTargetView::IGrowIslands() {
  co_await Seconds(0.25f);
  // One starts every 0.2 seconds and takes 0.5, so they overlap; six islands need 0.25 + 6 * 0.2 +
  // 0.5 = 1.95 seconds.
  for (int i = m_startLevel; i < std::ssize(m_islands); ++i) {
    ScaleTo(m_islands[i]->object, 1, 0.5f).Ease(Ease::OutBack);
    co_await Seconds(0.2f);
  }
  co_await Seconds(0.5f);
}

Task WorldTargetView::IWakeIslands() {
  // The calls run side by side and aren't waited for, while the growl is; the pause at the end
  // gives them time even without a boss.
  for (const auto& island : m_captives) Run(ICallForHelp(island), Until::Destroyed);
  if (m_boss) {
    Play(m_soundGrowl);
    PlayingClip growl = m_boss->m_bossSpine->Play("growl", false);
    m_boss->m_bossSpine->Queue(0, "idle", true);
    co_await growl;
  }
  co_await Seconds(1);
}

// Takes the Ref by value, since a reference parameter could dangle once the coroutine has waited.
// The clip starts after 0.5 + 0.2 + 0.3 = 1 second.
Task WorldTargetView::ICallForHelp(Ref<WorldLevelIsland> island) {
  constexpr float kAppearTime = 0.5f;
  island->m_cage->SetActive(true);
  auto* group = island->m_cage->Get<CanvasGroup>();
  group->alpha = 0;
  FadeTo(group, 1, kAppearTime).Ease(Ease::Linear);
  co_await Seconds(kAppearTime + 0.2f);
  Play(m_soundHelp);
  co_await Seconds(0.3f);
  island->m_ballCageSpine->Play("18_cut_screen_1", false);
  island->m_ballCageSpine->Queue(0, "4_sad", true);
}

Task WorldTargetView::IHop(Ref<WorldLevelIsland> from, Ref<WorldLevelIsland> to) {
  Object* ball = m_ball->object;
  Bounce(from);
  Play(m_soundBallJump);
  // Freed from the island it last landed on and put last in the container, after the islands, for
  // the flight.
  ball->SetParent(m_containerPage);
  ball->SetLast();
  JumpTo(ball, to->m_ball->object->Position(), kJumpHeight, 1, kJumpTime).Ease(Ease::Linear).OnComplete([ball, to] {
    ball->SetParent(to->object);  // rides along
    Bounce(to);
  });
  // 0.6 seconds in the air and 0.3 on the island before the next step.
  co_await Seconds(kBetweenHops);
}
