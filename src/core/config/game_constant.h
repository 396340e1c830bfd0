/*
 * Fixed values shared by name: player messages, skin IDs, bonus and price amounts, daily challenge
 * numbers and two lookup names.
 */
#pragma once

struct GameConstant {
  static constexpr const char* MESSAGE_NO_ADS = "No Video ads are available at the moment";
  static constexpr const char* MESSAGE_ADS_SHOW_FAIL = "Failed to show video ads";
  static constexpr const char* MESSAGE_LEADER_BOARD_LOGIN = "LeaderBoard is not ready";
  // Skin IDs are text, as in the store's rows, so a numeric skin must be converted before it is
  // compared.
  static constexpr const char* DEFAULT_SKIN = "1";
  static constexpr int BONUS_HEART_ADS = 1;
  static constexpr int BONUS_COIN_ADS = 500;
  static constexpr int DEFAULT_PRICE_LUCKY_SPIN = 1000;
  static constexpr const char* DAILY_SKIN_2 = "8";
  static constexpr const char* DAILY_SKIN_5 = "34";
  static constexpr int S_DAILY_CHALLENGE_LEVEL_AMOUNT = 12;
  static constexpr int S_DAILY_CHALLENGE_STAR_COUNT = 30;
  static constexpr const char* AUDIO_CLICK = "click";
  static constexpr const char* URL_FACEBOOK_PAGE = "social-page-link";  // the setting that holds it
};
