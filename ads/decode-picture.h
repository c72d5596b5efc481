// A picture from outside: the bytes of a PNG or JPEG file. What is neither, damaged or wider or higher than `most` pixels
// stays empty.
#pragma once
#include "engine/picture.h"

Picture decodePicture(const std::string& bytes, int most);
