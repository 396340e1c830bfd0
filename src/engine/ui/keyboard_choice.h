#pragma once
// Tab goes from control to control, Enter taps the chosen one.
namespace KeyboardChoice {
void Advance();
}
