#include "dev/gallery/Gallery.h"

void showButtons(Gallery& page);
void showCaptions(Gallery& page);
void showClips(Gallery& page);
void showDrawings(Gallery& page);
void showFigures(Gallery& page);
void showHeroes(Gallery& page);
void showIcons(Gallery& page);
void showChoices(Gallery& page);
void showLists(Gallery& page);
void showMarks(Gallery& page);
void showPopups(Gallery& page);
void showPortraits(Gallery& page);
void showScenes(Gallery& page);
void showWidgets(Gallery& page);

const GalleryPage kGalleryPages[] = {
    {"Buttons", showButtons},
    {"Captions", showCaptions},
    {"Clips", showClips},
    {"Drawings", showDrawings},
    {"Figures", showFigures},
    {"Heroes", showHeroes},
    {"Icons", showIcons},
    {"Choices", showChoices},
    {"Lists", showLists},
    {"Marks", showMarks},
    {"Popups", showPopups},
    {"Portraits", showPortraits},
    {"Scenes", showScenes},
    {"Widgets", showWidgets},
};
const int kGalleryPageCount = std::size(kGalleryPages);
