/*
 * Shows a guild buff, its price and the member to receive it, and sends the gift request on a
 * click. UpdateView must run first, because the click and the reply both use the buff and member
 * it stores. While the request is locked the back key is used up and the box stays; otherwise the
 * base class handles it.
 */
using Engine;

/// <summary>Asks whether to buy a buff of the guild for another member. The reply closes it.</summary>
public sealed class UI_BMessageBox_Present : UIPopup, IGuildWindow
{
    private static readonly Color TooExpensive = Color.FromRgb(0xDB0000);

    private GuildBuffData? m_GuildBuffData;
    private GuildMemberInformation? m_TargetMember;

    public Image m_GuildBuffImage;
    public Label m_GuildBuffNameText;
    public Label m_GuildBuffDescriptionText;
    public Label m_ConfirmText;
    public Button m_GiftButton;
    public Label m_PriceText;

    public void UpdateView(GuildBuffData buff, GuildMemberInformation member)
    {
        (m_GuildBuffData, m_TargetMember) = (buff, member);
        m_GuildBuffImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(buff.BuffIcon);
        (m_GuildBuffNameText.Text, m_GuildBuffDescriptionText.Text) = (buff.BuffName, buff.BuffInfo);
        m_ConfirmText.Text = TextDataTable.instance.GetTextFormat(TextEnum.Guild_UI_Gift_Desc, member.char_nick);
        m_PriceText.Text = buff.BuyPriceGuildMark.ToString();

        // Holding exactly the price is enough: 100 marks buy a buff for 100, 99 do not. A missing
        // currency counts as 0.
        var isAffordable = UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.GuildMark, 0) >= buff.BuyPriceGuildMark;
        // The disabled button keeps a player short of marks from sending the request, and the red
        // price shows him why.
        m_GiftButton.Interactable = isAffordable;
        m_PriceText.Color = isAffordable ? Color.White : TooExpensive;
    }

    public void OnClickGift() => PacketFlow_Guild.Send_CS_GuildMemberGiftBuff(m_GuildBuffData!, m_TargetMember!.charNo);

    public void OnGiftSended(SC_GuildMemberGiftBuff reply)
    {
        // Only success is announced here; for other results this method shows nothing.
        if (reply.result == E_RESULT.SUCCESSED)
            UI_BMessageLine.Show(TextDataTable.instance.GetTextFormat(TextEnum.Guild_UI_Message_SendBuff, m_GuildBuffData!.BuffName));
    }

    /// <summary>Waits for the reply, but not for one that is lost.</summary>
    public override bool OnDownBackButton() => PacketLock<CS_GuildMemberGiftBuff>.IsLock || base.OnDownBackButton();
}
