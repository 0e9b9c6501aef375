namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void PetRows()
    {
        Row<SC_CharacterPetWalkIngSet>(PacketFlow_Item.SC_CharacterPetWalkIngSet);
        Row<SC_CharacterPetWalkIngSetHost>(PacketFlow_Item.SC_CharacterPetWalkIngSetHost);
    }
}
