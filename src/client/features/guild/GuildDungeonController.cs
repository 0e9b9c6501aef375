/// <summary>The course of a guild's dungeon.</summary>
public partial class GuildDungeonController
{
    public FIELD_STATE FieldState { get; private set; }
}
