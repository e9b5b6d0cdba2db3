# Empty dependencies file for test_everything.
# This may be replaced when dependencies are built.
