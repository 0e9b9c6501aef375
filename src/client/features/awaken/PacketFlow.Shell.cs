public static partial class PacketFlow
{
    /// <summary>
    /// The parameter type is the message, as C# looks only for types there.
    /// </summary>
    public static void SC_CharacterSlotStatusNoti(SC_CharacterSlotStatusNoti reply) { }
}
