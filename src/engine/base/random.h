#pragma once
namespace Random {
float Between(float from, float to);
int Between(int from, int to);  // `to` is left out
void Seed(unsigned seed);
}  // namespace Random
