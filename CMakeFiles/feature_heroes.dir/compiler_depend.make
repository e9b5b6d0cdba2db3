# Empty compiler generated dependencies file for feature_heroes.
# This may be replaced when dependencies are built.
