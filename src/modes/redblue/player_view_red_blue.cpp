#include "modes/redblue/player_view_red_blue.h"

COMPONENT(PlayerViewRedBlue, HeroView) { FIELDS(playerType); }
