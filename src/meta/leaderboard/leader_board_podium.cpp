/*
 * Shows the first players of a list on the podium, and moves the player up when a better rank is
 * reached. Show replaces all places and fades them in; Reached then plays a short scene, changes
 * the order in m_places and draws the changed places again through Fill. The three view lists and
 * m_places share one index, and an empty skin marks a free place.
 */
#include "meta/leaderboard/leader_board_podium.h"

#include "core/game_utils.h"
#include "core/main_model.h"
#include "meta/leaderboard/item_info_user.h"

COMPONENT(LeaderBoardPodium, Component) { FIELDS(m_skeletonAvatars, m_textNameTops, m_fxLights); }

namespace {

// Steps of 0.1 s, each pair beginning with the opposite of the end.
Task IBlink(Ref<Look> look, int pairs, float endAlpha) {
  // Five pairs that end at 1 take 1 s and leave the light on; three that end at 0 take 0.6 s and
  // leave the figure hidden.
  for (int i = 0; i < pairs; ++i)
    for (float alpha : {1 - endAlpha, endAlpha}) {
      look->color.a = alpha;
      co_await Seconds(0.1f);
    }
}

}  // namespace

void LeaderBoardPodium::Created() {
  m_places.resize(m_skeletonAvatars.size());
  for (std::size_t i = 0; i < m_places.size(); ++i) Clear(i);
}

void LeaderBoardPodium::Clear(std::size_t place) {
  for (Look* look : {static_cast<Look*>(m_skeletonAvatars[place]), static_cast<Look*>(m_fxLights[place])}) {
    // A fade still running would raise the alpha again after it is set to 0.
    KillTweens(look);
    look->color.a = 0;
  }
  m_textNameTops[place]->text.clear();
}

void LeaderBoardPodium::Show(const TopRankInfo& list) {
  // A scene still running would go on to change the places that are filled here.
  m_reached.Stop();
  for (std::size_t i = 0; i < m_places.size(); ++i) {
    Clear(i);
    m_places[i] = {};
    if (i >= list.top_users.size()) continue;
    const RankInfo& row = list.top_users[i];
    const bool isPlayer = list.current_user && row.name == list.current_user->name;
    m_places[i] = {isPlayer ? MainModel::currentSkin() : row.avatar, isPlayer ? "You" : row.name, isPlayer};
    m_places[i].skin = KnownSkin(m_places[i].skin);
    Fill(i, 0.25f, static_cast<float>(i) * 0.1f);
  }
}

void LeaderBoardPodium::Fill(std::size_t place, float seconds, float delay) {
  if (m_places[place].skin.empty()) return;
  GameExtension::SetSkin(m_skeletonAvatars[place], m_places[place].skin);
  // The name is read when the fade ends, not when it starts, and appears only then.
  auto showName = [this, place] { m_textNameTops[place]->text = m_places[place].name; };
  FadeTo(m_fxLights[place], 1, seconds).Delay(delay);
  FadeTo(m_skeletonAvatars[place], 1, seconds).Ease(Ease::Linear).Delay(delay).OnComplete(showName);
}

void LeaderBoardPodium::Reached(int rank) {
  if (rank < 1 || rank > static_cast<int>(m_places.size())) return;
  m_reached.Run(this, IReached(rank - 1), Until::Destroyed);
}

Task LeaderBoardPodium::IReached(std::size_t place) {
  if (!m_places[place].skin.empty()) {
    // The opening fade may still be running, and would work against the full colour and the
    // blinking.
    KillTweens(m_skeletonAvatars[place]);
    m_skeletonAvatars[place]->color = {1, 1, 1, 1};
    co_await Seconds(1.5f);
    co_await IBlink(m_fxLights[place], 5, 1);
    co_await IBlink(m_skeletonAvatars[place], 3, 0);
  }
  // From where the player stood, or from the last place, everyone down to the new one steps back.
  auto own = std::ranges::find_if(m_places, &Place::isPlayer);
  // A player who was not on the podium takes the last place, whose holder drops out. There is at
  // least one place, as Reached has checked the rank against their number.
  if (own == m_places.end()) --own;
  const auto target = m_places.begin() + static_cast<std::ptrdiff_t>(place);
  // With A, B and the player in third place, reaching the first gives player, A, B. For a
  // newcomer, A, B, C turns into C, A, B, and C is then overwritten.
  if (own > target) std::rotate(target, own, own + 1);
  *target = {KnownSkin(MainModel::currentSkin()), "You", true};
  for (std::size_t i = place; i < m_places.size(); ++i) Fill(i, 0.2f);
}
