#pragma once
#include <string>

std::string CagedSkin(int world, int level);  // the ball's skin that waits to be rescued in that level; "" for none
