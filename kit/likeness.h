// A copy to look at, such as a photo or what a hint carries.
#pragma once
class Object;

// Gives `likeness` all the pictures of which something consists, as they are now, also of what is hidden.
void copyPictures(const Object& original, Object& likeness);
