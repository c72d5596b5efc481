// The way out of the game, as the departments' own menus offer it.
#pragma once
#include "engine/object.h"

// A round button that opens a page of settings.txt, such as "store page".
Object& addPageButton(Object& parent, const std::string& name, const std::string& icon, const std::string& page, float after = 0);
// More games, the store's page and the privacy policy, in a row.
void addLinks(Object& parent, Vec2 first, Vec2 gap);
