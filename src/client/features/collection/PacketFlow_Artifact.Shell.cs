public static partial class PacketFlow_Artifact
{
    /// <summary>
    /// Returns without reading the reply, so nothing is stored here.
    /// </summary>
    public static void Recv_SC_CharacterArtifactEnchant(SC_CharacterArtifactEnchant reply) { }
}
