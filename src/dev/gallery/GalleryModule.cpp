/*
 * Registers the gallery's screen under the name "galleryView" with its layout.
 */
#include "dev/gallery/Gallery.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kGalleryModule = module("gallery").view<Gallery>("galleryView", "asset/ui/dev/gallery.csb");
