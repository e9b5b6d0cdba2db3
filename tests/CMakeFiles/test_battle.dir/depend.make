# Empty dependencies file for test_battle.
# This may be replaced when dependencies are built.
