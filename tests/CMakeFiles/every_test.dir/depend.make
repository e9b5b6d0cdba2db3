# Empty dependencies file for every_test.
# This may be replaced when dependencies are built.
