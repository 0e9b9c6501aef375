/*
 * Carries the choice of tier icon both ways: a request goes to the game server, and the server's
 * notice is written to the character's stored data and, if one exists, to its object in the world.
 */
using Engine;

public static partial class PacketFlow
{
    public static void CS_ChangeTierIconShowType(E_TIER_ICON_SHOW_TYPE type) =>
        NetworkManager.instance.SendToGameServer(new CS_ChangeTierIconShowType { tierIconShowType = type });

    public static void SC_ChangeTierIconShowType(SC_ChangeTierIconShowType notice)
    {
        var characters = CharacterManager.instance;
        // Without stored data for this number, the null-conditional assignment is skipped and
        // nothing throws.
        characters.GetCharacterObjectDataByCharacterNumber(notice.charNo)?.TierIconShowType = notice.tierIconShowType;
        if (characters.GetCharacterObject(notice.charNo) is var character && character.Exists())
            character.CharacterData.TierIconShowType = notice.tierIconShowType;
    }
}
