public static partial class Debug
{
    /// <summary>Check points of the game flow, for whoever wants to follow it from outside.</summary>
    public static event Action<Categories, string> OnLogCheckPoint = delegate { };

    public static event Action<Categories, string, Argument[]> OnLogCheckPointExt = delegate { };

    /// <summary>Every message that travels; true for one from the server.</summary>
    public static event Action<Packet, bool> OnLogPacket = delegate { };

    public enum Categories
    {
        Scene = 0,
        DimensionRaid = 1,
        Action = 2,
    }

    public static void LogCheckPoint(Categories category, string message) => OnLogCheckPoint(category, message);

    public static void LogCheckPoint(Categories category, string message, Argument[] args) => OnLogCheckPointExt(category, message, args);

    public static void LogPacket(Packet packet, bool fromServer) => OnLogPacket(packet, fromServer);

    /// <summary>A named value attached to a check point.</summary>
    public struct Argument(string name, object? target)
    {
        public string Name = name;
        public object? Target = target;
    }
}
