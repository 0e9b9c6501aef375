global using BNLib;
