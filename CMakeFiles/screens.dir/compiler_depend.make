# Empty compiler generated dependencies file for screens.
# This may be replaced when dependencies are built.
