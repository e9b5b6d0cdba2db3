# Empty compiler generated dependencies file for pace_test.
# This may be replaced when dependencies are built.
