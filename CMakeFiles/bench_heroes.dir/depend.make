# Empty dependencies file for bench_heroes.
# This may be replaced when dependencies are built.
