# Empty dependencies file for pace_hot.
# This may be replaced when dependencies are built.
