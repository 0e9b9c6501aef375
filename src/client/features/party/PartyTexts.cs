using Engine;

/// <summary>The ways in which parties and matching talk to the player.</summary>
public static class PartyTexts
{
    private const float BannerSeconds = 5;

    public static UI_BMessageBox Notice(TextEnum key) => Notice(key.Text());

    public static UI_BMessageBox Notice(string text) => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), text);

    /// <summary>A notice with the title of a confirmation.</summary>
    public static void Confirmation(string text) => UI_BMessageBox.Show(TextEnum.PVP_OK.Text(), text);

    public static UI_BMessageBox Ask(string question) => UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK.Text(), question);

    public static void Banner(TextEnum key) => UI_SystemMessage.Show(key, useQueue: false, BannerSeconds);

    public static void Banner(string text, string soundKey = "") => UI_SystemMessage.Show(text, soundKey, useQueue: false, BannerSeconds);

    public static void PostToPartyChat(TextEnum key, params object?[] values) =>
        ChatManager.instance.Recv_SC_ChatMessage_System(key.Text(values), ChatReceiverType.PARTY, "", 0);

    /// <summary>An invitation may be accepted, and a party end, while the button is seen.</summary>
    public static void CaptionPartyButton(this Subscriptions subscriptions, Label caption)
    {
        subscriptions.Add(PartyManager.instance.OnPlayerJoinParty, _ => Write());
        subscriptions.Add(PartyManager.instance.OnPlayerLeaveParty, _ => Write());
        Write();

        void Write() => caption.Text = PartyManager.instance.GetPartyMatchButtonText();
    }

    public static string LevelText(int level) => $"Lv{level}";

    /// <summary>What a count-down shows: 29.5 seconds read 30.</summary>
    public static string CountDownText(double secondsLeft) => $"{(int)secondsLeft + 1}";
}
