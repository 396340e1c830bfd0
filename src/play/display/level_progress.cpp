/*
 * Builds a row of level nodes that ends at the next boss, then lets it grow and slide to its
 * place. Without worlds, a boss or a starting place it stays hidden. The first move or jump fades
 * it out and brings in the stars and coins.
 */
#include "play/display/level_progress.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/running_level.h"
#include "play/display/game_play_scene.h"
#include "play/display/input_controller.h"

COMPONENT(LevelProgressUI, Component) {
  FIELDS(m_content, m_canvas, m_endPos, m_bossAvatar, m_spritesYellow, m_spritesGreen);
}

void LevelProgressUI::Created() {
  GameController::showProgressLevelEvent.Listen(this, &LevelProgressUI::OnShow);
  for (auto* action : {&InputController::leftAction, &InputController::rightAction, &InputController::jumpAction})
    action->Listen(this, &LevelProgressUI::OnInput);
}

void LevelProgressUI::OnShow() {
  bool hasBoss = Init();
  m_content->SetActive(hasBoss);
  if (hasBoss) DoEffect();
}

bool LevelProgressUI::Init() {
  auto& loader = *ConfigLoader::instance;
  auto& worlds = loader.worlds();
  if (worlds.empty()) return false;
  // World numbers run on past the list and wrap round: world 7 of 5 shows world 2.
  MapInfo current{RunningLevel()->world % static_cast<int>(worlds.size()), RunningLevel()->level};
  auto boss = loader.GetNextBossLevel(current.world, current.level);
  auto place = loader.GetBeginLevelProgress(current.world, current.level);
  if (!boss || !place) return false;

  m_bossAvatar->image =
      loader.FindBossAvatar(ConfigLoader::GetBossName(worlds[boss->world].levels[boss->level].levelPath));
  m_bossAvatar->object->SetActive(static_cast<bool>(m_bossAvatar->image));
  if (m_bossAvatar->image) m_bossAvatar->ToNativeSize();

  // The current level still counts as reached, since the flag falls only after its node is added.
  // Starting at 3 with level 5 current and the boss at 8, nodes 3 to 5 show their icon and 6 to 8
  // don't.
  for (bool reached = true;; ++place->level) {
    // Past a world's last level the row goes on at level 0 of the next, and after the last world
    // at the first. The loop also steps over worlds without levels.
    while (place->level >= std::ssize(worlds[place->world].levels))
      place = MapInfo{(place->world + 1) % static_cast<int>(worlds.size()), 0};
    AddNode(worlds[place->world].levels[place->level], reached, place == current);
    if (place == current) reached = false;
    if (place == boss) break;
  }
  m_content->Find("nodes")->Get<Layout>()->Rebuild();
  return true;
}

void LevelProgressUI::AddNode(const LevelConfig& level, bool reached, bool current) {
  bool bonus = ConfigLoader::IsBonusLevel(level.levelPath), skin = ConfigLoader::IsSkinLevel(level.levelPath);
  Object* row = m_content->Find("nodes");
  // A level that is both bonus and skin gets the bonus node.
  Object* node = Copy(row->Find(bonus ? "node-bonus" : skin ? "node-skin" : "node-normal"), row);
  node->name = "node-" + level.levelPath;
  node->SetActive(true);
  Object* icon = node->Find("icon");
  icon->SetActive(reached);
  icon->Get<ImageView>()->image = (current ? m_spritesYellow : m_spritesGreen).at(bonus || skin ? 0 : 1);
}

void LevelProgressUI::DoEffect() {
  m_canvas->alpha = 1;
  m_content->SetLocalScale(0);
  m_content->SetLocalPosition(Vec3());
  ScaleTo(m_content, 1, 0.25f);
  // Waits until the growth is over and the row has stood for about a second.
  LocalMoveYTo(m_content, m_endPos->LocalPosition().y, 0.5f).Delay(1.25f);
}

void LevelProgressUI::OnInput() {
  // The actions repeat in every frame while held; only the first may start the fade.
  if (std::exchange(m_stop, true)) return;
  FadeTo(m_canvas, 0, 0.25f).Delay(3).OnComplete([this] {
    m_content->SetActive(false);
    auto* display = object->GetInParents<GamePlayScene>();
    if (!display) return;
    display->ActivateStarAndCoinDisplay(true);
    display->DoEffectStarAndCoinAppear();
  });
}
