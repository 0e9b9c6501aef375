public static partial class PacketFlow
{
    /// <summary>
    /// Takes the notice and changes no data and no figure.
    /// </summary>
    public static void Recv_SC_CharacterForm(SC_CharacterForm notice) { }
}
