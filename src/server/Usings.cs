global using Brask;
global using Brask.DataTypes;
