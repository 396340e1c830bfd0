#pragma once
// The idle chest rests for twelve hours after its last gift; then its chain begins again.
namespace IdleChestStamp {
bool Expired();  // also when it never ran or can't be read; forgets the old chain
}
