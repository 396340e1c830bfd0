/*
 * Loads what the game needs in one coroutine, step after step, and fills the configurations of
 * ConfigLoader on the way. A configuration that is missing or malformed ends the game, and so does
 * a missing main scene. When all is there it raises completeEvent, and it replaces the scene once
 * ActiveScene has been called.
 */
#include "core/start/game_asset_manager.h"

#include "core/config/config_loader.h"
#include "core/remote/remote_config.h"
#include "core/start/cannot_start.h"
#include "core/start/system_controller.h"

COMPONENT(GameAssetManager, Component) { FIELDS(m_preloadAssets, m_mainScene); }

namespace {

template <class T>
Task ILoadConfig(std::string address, T* config) {
  auto asset = co_await LoadLater<Json>(address);
  try {
    // Thrown so that a missing asset ends in the same message as a malformed one.
    if (!asset) throw BadData("it is missing");
    ReadJson(*asset.Get(), *config);
  } catch (const BadData& bad) {
    CannotStartWithout(fmt::format("the configuration \"{}\": {}", address, bad.what()));
  }
}

}  // namespace

void GameAssetManager::Created() {
  if (!api) api = this;
  KeepAcrossScenes(object);
  SystemVariable::assetReady = true;
  Run(ILoad(), Until::Destroyed);
}

Task GameAssetManager::ILoad() {
  co_await EndOfFrame();
  for (auto& address : m_preloadAssets) m_preloaded.push_back(co_await LoadLater<Template>(address));

  auto& loader = *ConfigLoader::instance;
  co_await ILoadConfig(loader.configAsset, &loader.config);
  loader.config.Init();
  if (RemoteConfig::fetchComplete) RemoteConfig::FilterChallengeWorlds();  // the values came before the worlds
  co_await ILoadConfig(loader.uniqueSkinConfigAsset, &loader.uniqueSkinConfig);
  co_await ILoadConfig(loader.unlockSkinConfigAsset, &loader.unlockSkinConfig);
  co_await ILoadConfig(loader.buttonStyleConfigAsset, &loader.buttonStyleConfig);
  co_await ILoadConfig(loader.levelChallengeConfigAsset, &loader.levelChallengeConfig);
  co_await ILoadConfig(loader.preTreasureConfigAsset, &loader.preTreasureConfig);

  // The result isn't looked at: a level that can't be loaded doesn't stop the start here.
  co_await LoadLater<Template>("level-" + loader.GetCurrentLevel());  // warms the level that comes first
  auto mainScene = co_await LoadLater<Template>(m_mainScene);
  if (!mainScene) {
    CannotStartWithout(fmt::format("the scene \"{}\"", m_mainScene));
    co_return;
  }
  // This must come before the wait: LoadingScene calls ActiveScene only after hearing it, so the
  // other way round both would wait for ever.
  completeEvent();
  co_await WaitUntil([this] { return m_activeScene; });
  loadComplete = true;
  ReplaceScene(mainScene.Shared());
}
