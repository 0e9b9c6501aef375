/*
 * Ties the packets about titles and reputation to the static methods that handle them. Each row
 * pairs one packet type with a method that takes that type.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void CollectionRows()
    {
        Row<SC_CharTitleList>(PacketFlow_Title.SC_CharacterTitleList);
        Row<SC_CharTitleAcquire>(PacketFlow_Title.SC_CharacterTitleAcquire);
        Row<SC_CharTitleChange>(PacketFlow_Title.SC_CharacterTitleChange);
        Row<SC_CharacterGetReputation>(PacketFlow.SC_CharacterGetReputation);
    }
}
