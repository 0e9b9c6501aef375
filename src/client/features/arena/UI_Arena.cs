using Engine;

/// <summary>The duel's lobby: the season on the left, the ranking on the right, and the way into a match.</summary>
public sealed class UI_Arena : PageScreen
{
    public void OnClickQuickStart()
    {
        if (!UserDataStorage.ArenaPvpInfo.Season.CheckEnoughTicketOrCoin(ArenaPlayType.RANKED_MATCH, showBuyPopupIfNotEnough: true))
            return;

        ColosseumManager.instance.RequestArenaMatch(E_ARENA_TYPE.PVP, ArenaPlayType.RANKED_MATCH, manualMatch: false);
        UIManager.instance.PageController.BackToFirst();
    }
}
