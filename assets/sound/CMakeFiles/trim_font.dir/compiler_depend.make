# Empty compiler generated dependencies file for trim_font.
# This may be replaced when dependencies are built.
