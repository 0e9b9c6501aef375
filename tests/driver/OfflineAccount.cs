/*
 * Fills the client's own account and character state so that a walk can start without a server.
 * LogIn builds the messages a server would send and hands them straight to the account and the
 * character manager; Character makes the entries that LogIn takes.
 */
namespace Tests;

/// <summary>An account for walks without a server.</summary>
public static class OfflineAccount
{
    public const int TarskMap = 1001;

    /// <summary>Tells the client of characters as the server does after the login.</summary>
    public static void LogIn(E_REALM realm, params InvenCharacter[] characters)
    {
        var account = UserDataStorage.AccountInfo.Value;
        // The user number is 10 plus the realm here, in each character's entry and in the realm
        // selection below, so they all point to one user. Places count from zero, so the first
        // character gets uiOrder 1.
        account.SetRealmList(new SC_InquiryUserInfo
        {
            userInfoList = [new UserInfo { userNo = 10 + (int)realm, realm = (byte)realm }],
            representUserNo = 10 + (int)realm,
            charInfoList =
            [
                .. characters.Select((character, place) => new UserCharacterInfo
                {
                    userNo = 10 + (int)realm, charNo = character.charNo, characterIndex = character.charIndex, uiOrder = (short)(place + 1),
                    deleteReserved = character.deleteReserved,
                }),
            ],
        });
        account.SetSelectedRealm(new SC_SelectUserRealm { realm = (byte)realm, userNo = 10 + (int)realm });
        CharacterManager.instance.OnSN_InvenCharacter(new SC_InvenCharacter { invenCharList = characters });
        UIPage_CreateCharacter.VisibleRealmIndex = (int)realm;
        GameApp.LoginInfos.SelectedLoginServerName = "Dawn";
    }

    public static InvenCharacter Character(int number, E_CHARACTER_INDEX kind, string name, int level)
    {
        var stats = new float[(int)E_STATUS.END];
        (stats[0], stats[7], stats[14], stats[15]) = (112, 58, 6, 900);
        // Only the two totals grow with the level: level 10 gives 1120 attack and 580 defence,
        // while the array stays the same.
        return new()
        {
            charNo = number,
            charIndex = (uint)kind,
            charNick = name,
            lv = level,
            lastFieldMapIndex = TarskMap,
            status = new StatusList { totalAttackPoint = 112 * level, totalDefencePoint = 58 * level, statArr = stats },
        };
    }
}
