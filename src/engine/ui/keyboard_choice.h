#pragma once
// Tab goes from control to control, Enter taps the chosen one, Escape the way back.
namespace KeyboardChoice {
void Advance();
}
