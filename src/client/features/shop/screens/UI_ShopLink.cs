/*
 * Keeps a label in step with the player's amount of one currency and sends a click to that
 * currency's shop tab. WhenStarted hooks up the button and registers OnCurrencyChanged with the
 * account; WhenDestroyed releases it. Registering, releasing and clicking all depend on Link, so a
 * currency without a tab gets no updates and its button does nothing.
 */
using Engine;

/// <summary>Shows how much the player has of a currency, and leads to its tab of the shop.</summary>
public sealed class UI_ShopLink : Component
{
    public CurrencyType m_CurrencyType;
    public Label m_CurrencyText;
    public Button m_ShopLink;

    public enum UpdateEventHandlerTypes
    {
        Regist = 0,
        Release = 1,
    }

    private ContentsLinks? Link => m_CurrencyType switch
    {
        CurrencyType.HonorPoint => ContentsLinks.SHOPHONOR,
        CurrencyType.Gold => ContentsLinks.SHOPGOLD,
        CurrencyType.Opal => ContentsLinks.SHOPOPAL,
        CurrencyType.GuildMark => ContentsLinks.SHOPGUILD,
        CurrencyType.Emerald => ContentsLinks.SHOPEMERALD,
        _ => null,
    };

    public bool IsSupportedCurrencyType() => Link is not null;

    public void UpdateEventHandler(UpdateEventHandlerTypes type)
    {
        if (!IsSupportedCurrencyType())
            return;

        // The flag is worked out afresh on both calls, so m_CurrencyType must not change between
        // Regist and Release; otherwise the removal names another flag than the one that was
        // registered.
        var (account, flag) = (UserDataStorage.AccountInfo.Value, AccountInformation.GetCurrencyUpdateFlag(m_CurrencyType));
        if (type == UpdateEventHandlerTypes.Regist)
            account.AddListener(flag, OnCurrencyChanged, getValue: true);
        else
            account.RemoveListener(flag, OnCurrencyChanged);
    }

    /// <summary>In an arena the shop opens once the player is back in the field.</summary>
    public void OnClickShopLinkButton()
    {
        if (Link is not { } link)
            return;

        var links = UserDataStorage.LinkToContentsInfo.Value;
        // A scene of another type matches no case, so the click has no effect there.
        switch (SceneManager.instance.GetSceneType())
        {
            case SceneData.SceneType.Field:
                links.Call(link, null, -1, false);
                break;
            case SceneData.SceneType.ArenaColosseum or SceneData.SceneType.ArenaPvp:
                SceneManager.CancelMatchingFirst(() =>
                {
                    // Stored before the exit is asked for, so that the link is already in place
                    // when the field is entered.
                    links.ReservedContentsLinkIndexInField = (int)link;
                    ColosseumManager.instance.ExitColosseum(true);
                });
                break;
        }
    }

    protected override void WhenStarted()
    {
        m_ShopLink.OnClick.Add(OnClickShopLinkButton);
        UpdateEventHandler(UpdateEventHandlerTypes.Regist);
    }

    protected override void WhenDestroyed() => UpdateEventHandler(UpdateEventHandlerTypes.Release);

    private void OnCurrencyChanged(AccountInformation.CurrencyUpdateFlag flag, AccountInformation account) =>
        m_CurrencyText.Text = UtilCode.GetCurrencyText(m_CurrencyType, account.GetCurrency(m_CurrencyType, 0));
}
