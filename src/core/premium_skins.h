#pragma once
#include <string>

// Of the premium skins in the store's catalogue; "" when the player owns them all.
std::string FirstUnownedPremium();
std::string RandomUnownedPremium();
