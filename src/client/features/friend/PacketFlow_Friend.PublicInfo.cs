// A look at another character, who need not be a friend, nor online.
public static partial class PacketFlow_Friend
{
    public static void Send_CS_CharacterPublicInfo(long userNumber, long charNo) =>
        PacketFlow.LockAndSend(new CS_CharacterPublicInfo { targetUserNo = userNumber, charNo = charNo });

    public static void Recv_SC_CharacterPublicInfo(SC_CharacterPublicInfo reply)
    {
        // Comes before the check of the result, so that a refusal also lets the player look at
        // somebody again.
        PacketLock<CS_CharacterPublicInfo>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            OnSC_CharacterPublicInfo(reply);
        else
            UtilCode.ShowBriefNotice(TextEnum.VisitRefused);
    }

    private static void OnSC_CharacterPublicInfo(SC_CharacterPublicInfo reply)
    {
        var (profile, pages) = (reply.publicCharacter, UIManager.instance.PageController);
        // The selected character is shown from the object the game already uses. For anybody else,
        // or when none is selected, one is made from the profile.
        var data = CharacterManager.instance.GetSelectedCharacterObjectData() is { } own && own.CharacterNumber == profile.charNo
            ? own
            : CharacterManager.instance.CreateCharacterObjectData(profile);
        (data.UserNumber, data.CharacterNick) = (reply.targetUserNo, profile.charNick);
        // The page must be open before it is given the character below.
        var page = SceneManager.instance.IsArenaPvpScene() ? pages.Open<UIPage_ArenaVisit>() : pages.Open<UIPage_Visit>();
        page.SetFieldInventoryMode(data);
    }
}
