/*
 * Pairs each reply type of the login stage with the PacketFlow_Login method that takes it, through
 * one Row call per pair. The type argument and the parameter type of the method have to agree, so
 * a new reply needs its packet type and its handler added together.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void LoginRows()
    {
        Row<SC_InquiryUserInfo>(PacketFlow_Login.SC_InquiryUserInfo);
        // The one pair whose names differ: the packet is SC_SelectUserRealm, the method
        // SC_SelectRealmInfo.
        Row<SC_SelectUserRealm>(PacketFlow_Login.SC_SelectRealmInfo);
        Row<SC_CharacterSelect>(PacketFlow_Login.SC_CharacterSelect);
        Row<SC_ReturnToRealmScene>(PacketFlow_Login.SC_ReturnToRealmScene);
        Row<SC_CharacterUiOrder>(PacketFlow_Login.SC_CharacterUiOrder);
        Row<SC_CharacterNickCheck>(PacketFlow_Login.SC_CharacterNickCheck);
        Row<SC_CharacterBuy>(PacketFlow_Login.SC_CharacterBuy);
        Row<SC_CharacterRemove>(PacketFlow_Login.SC_CharacterRemove);
        Row<SC_CharacterRestore>(PacketFlow_Login.SC_CharacterRestore);
        Row<SC_ResetUserData>(PacketFlow_Login.SC_ResetUserData);
        Row<SC_ServerImmigrationAvailableList>(PacketFlow_Login.SC_ServerImmigrationAvailableList);
        Row<SC_ServerImmigration>(PacketFlow_Login.SC_ServerImmigration);
    }
}
