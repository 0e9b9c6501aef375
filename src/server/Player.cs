using BNLib;

namespace Server;

/// <summary>A connection to the game server, with whom the server knows behind it.</summary>
internal sealed class Player : Session
{
    /// <summary>None until the login.</summary>
    public Account? Account { get; set; }

    /// <summary>The character that is in the game; none in the lobby.</summary>
    public Character? Character { get; set; }

    /// <summary>The field that the character is in; none while it loads.</summary>
    public FieldHost? Host { get; set; }

    /// <summary>Under what fields know the character. It stays the same when the server has been away.</summary>
    public uint ActorId => (uint)(Character?.Number ?? 0);

    /// <summary>Where the character was last.</summary>
    public Pos3D Position { get; set; }
}
