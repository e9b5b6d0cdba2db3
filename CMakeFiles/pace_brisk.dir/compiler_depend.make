# Empty compiler generated dependencies file for pace_brisk.
# This may be replaced when dependencies are built.
