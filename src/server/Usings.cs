global using Brask;
global using Brask.DataTypes;
global using Keys = CommonConfigData.Keys;
