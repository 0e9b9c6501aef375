// Tables and the texts in them are read everywhere in the client.
global using Brask.DataTypes;
global using Range = Brask.DataTypes.Range;
