/*
 * Registers the recorder, so that a test's JSON can name it.
 */
#include "support/witness.h"

COMPONENT(Witness, Component) {}
