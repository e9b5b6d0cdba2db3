#pragma once

#include <string>
#include <string_view>
#include <vector>

class ScrollView;

// Fills a page that scrolls with a text (plain or rich) and the pictures that belong to it, one below the other.
void showArticle(ScrollView* page, std::string_view text, const std::vector<std::string>& pictures = {});
