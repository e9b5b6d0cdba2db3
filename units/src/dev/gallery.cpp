// Written by CMake.
#include "src/dev/gallery/Gallery.cpp"
#include "src/dev/gallery/GalleryModule.cpp"
#include "src/dev/gallery/GalleryPages.cpp"
#include "src/dev/gallery/SharedSamples.cpp"
