// The way out of the game, as the departments' own menus offer it.
#pragma once
#include "engine/object.h"

// More games, the store's page and the privacy policy: three round buttons in a row.
void addLinks(Object& parent, Vec2 first, Vec2 gap);
