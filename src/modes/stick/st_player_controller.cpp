#include "modes/stick/st_player_controller.h"

COMPONENT(STPlayerController, Component) { FIELDS(m_activeDash); }
