#pragma once
// The parts of a solve that have files of their own.
void RunEffectors(float seconds);
void TieJoints();  // makes and undoes Box2D joints as their components come and go
void ReadLayersAgain();
