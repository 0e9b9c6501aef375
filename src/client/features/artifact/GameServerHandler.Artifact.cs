/*
 * Ties the server's reply to an enchant attempt to its handler in PacketFlow_Artifact.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ArtifactRows() => Row<SC_CharacterArtifactEnchant>(PacketFlow_Artifact.Recv_SC_CharacterArtifactEnchant);
}
