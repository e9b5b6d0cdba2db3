#include "dev/gallery/Gallery.h"

void showButtons(Gallery& page);
void showCaptions(Gallery& page);
void showHeroes(Gallery& page);
void showIcons(Gallery& page);
void showLists(Gallery& page);
void showMarks(Gallery& page);
void showPopups(Gallery& page);

const GalleryPage kGalleryPages[] = {
    {"Buttons", showButtons},
    {"Captions", showCaptions},
    {"Heroes", showHeroes},
    {"Icons", showIcons},
    {"Lists", showLists},
    {"Marks", showMarks},
    {"Popups", showPopups},
};
const int kGalleryPageCount = std::size(kGalleryPages);
