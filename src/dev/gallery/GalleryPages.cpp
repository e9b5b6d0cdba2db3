/*
 * Lists the gallery's pages, each with a name and the function that fills it. The order here is
 * the order of the tabs, and the name is both the tab's text and what the opening data's "page" is
 * compared with. If two pages had the same name, the data would open the later one.
 */
#include "dev/gallery/Gallery.h"

// These are declared here and not in a header, so a missing definition shows up when linking.
void showBars(Gallery& page);
void showButtons(Gallery& page);
void showCaptions(Gallery& page);
void showCards(Gallery& page);
void showChoices(Gallery& page);
void showClips(Gallery& page);
void showDrawings(Gallery& page);
void showFigures(Gallery& page);
void showGoals(Gallery& page);
void showHeroes(Gallery& page);
void showIcons(Gallery& page);
void showLists(Gallery& page);
void showMarks(Gallery& page);
void showPopups(Gallery& page);
void showPortraits(Gallery& page);
void showRanks(Gallery& page);
void showScenes(Gallery& page);
void showShared(Gallery& page);
void showTips(Gallery& page);
void showToasts(Gallery& page);
void showWidgets(Gallery& page);

const GalleryPage kGalleryPages[] = {
    {"Bars", showBars},       {"Buttons", showButtons}, {"Captions", showCaptions},   {"Cards", showCards},
    {"Choices", showChoices}, {"Clips", showClips},     {"Drawings", showDrawings},   {"Figures", showFigures},
    {"Goals", showGoals},     {"Heroes", showHeroes},   {"Icons", showIcons},         {"Lists", showLists},
    {"Marks", showMarks},     {"Popups", showPopups},   {"Portraits", showPortraits}, {"Ranks", showRanks},
    {"Scenes", showScenes},   {"Shared", showShared},   {"Tips", showTips},           {"Toasts", showToasts},
    {"Widgets", showWidgets},
};
// Has to stand in this file, since Gallery.h declares the array without its size.
const int kGalleryPageCount = std::size(kGalleryPages);
