/*
 * Registers the empty scene in which the Stage fixture begins.
 */
#include "stage.h"

const SceneEntry stage("Stage", [](Scene&) {});
