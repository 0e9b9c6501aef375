/*
 * Asks for the player's consent in one of two modes, a server move or the purchase of the ticket.
 * SetServerShowType has to run first, as it sets the mode, server and product that the other
 * methods read. The toggles decide through IsConfirmed whether the button works. Confirming a move
 * stores the target server and opens the name entry; confirming a purchase goes to the shop.
 */
using Engine;

/// <summary>What the player has to know before a character moves, or before the ticket for it is bought.</summary>
public sealed class UI_ServerMovementConfirm_Popup : UIPopup
{
    private PopupShowType m_ShowType;
    private int m_DomainId;
    /// <summary>
    /// Null for a move. In shop mode an unknown product closes the popup at once, which is why
    /// OnClickConfirm can rely on it.
    /// </summary>
    private ShopProductData? m_Product;

    public enum PopupShowType
    {
        ServerMove = 0,
        Shop = 1,
    }

    public Label m_TxtTitle;
    public Label m_TxtBody;
    public Label m_TxtButton;
    public Button m_BtnConfirm;

    /// <summary>"I have taken everything out of the mailbox."</summary>
    public Toggle m_MailBoxAllReceived;

    /// <summary>"I have read the warnings."</summary>
    public Toggle m_Caution;

    /// <summary>
    /// The mailbox toggle is hidden in shop mode, so it must not count there.
    /// </summary>
    private bool IsConfirmed => m_Caution.IsOn && (m_ShowType == PopupShowType.Shop || m_MailBoxAllReceived.IsOn);

    /// <param name="domainId">The server that the character goes to.</param>
    /// <param name="productIndex">The shop's product, when the ticket is bought.</param>
    public void SetServerShowType(PopupShowType mode, int domainId, uint productIndex)
    {
        var isMove = mode == PopupShowType.ServerMove;
        (m_ShowType, m_DomainId, m_Product) = (mode, domainId, isMove ? null : ShopProductDataTable.instance.GetData(productIndex));
        // The mode is already Shop here, so Close leaves a pending move untouched.
        if (!isMove && m_Product is null)
        {
            Close();
            return;
        }

        var texts = TextDataTable.instance;
        m_TxtTitle.Text = texts.GetText(isMove ? TextEnum.UI_SERVERIMMIGRATION_16 : TextEnum.UI_SERVERIMMIGRATION_22);
        m_TxtBody.Text = isMove
            ? texts.GetTextFormat(TextEnum.UI_SERVERIMMIGRATION_09, CurrentServerName(), DomainManager.instance.GetServerName(domainId))
            : texts.GetText(TextEnum.UI_SERVERIMMIGRATION_23);
        m_TxtButton.Text = texts.GetText(isMove ? TextEnum.UI_SERVERIMMIGRATION_17 : TextEnum.MSG_COMMON_09);
        m_MailBoxAllReceived.Owner.Active = isMove;
        // Called by hand because the button has to fit the new mode even if no toggle changes.
        OnToggleChanged();
    }

    public void OnToggleChanged() => m_BtnConfirm.Interactable = IsConfirmed;

    public void OnClickCautionInfo()
    {
        var isMove = m_ShowType == PopupShowType.ServerMove;
        var address = ClientConfigDataTable.instance.Get(isMove ? "ServerImmigrationCautionURL" : "ServerImmigrationPurchaseCautionURL")?.RawValue;
        var title = TextDataTable.instance.GetText(isMove ? TextEnum.UI_SERVERIMMIGRATION_21 : TextEnum.UI_SERVERIMMIGRATION_22);
        WebViewUtil.OpenWebUrl(title, address ?? "");
    }

    public void OnClickConfirm()
    {
        // A move also needs a real target, with an id above DOMAIN_ID_NULL.
        if (!IsConfirmed || (m_ShowType == PopupShowType.ServerMove && m_DomainId <= DomainManager.DOMAIN_ID_NULL))
            return;

        if (m_ShowType == PopupShowType.Shop)
        {
            Buy(m_Product!);
        }
        else
        {
            // CS_ServerImmigration reads the target from here once the player has given a name.
            UserDataStorage.ServerMovementInfomation.SetSetverMovementDomainID(m_DomainId);
            UIManager.instance.GetOrNew<UI_EnterName>().SetServerMovementTitle();
        }
        // The base method is called on purpose: the override would clear the move that was just
        // stored, and the name entry would go on without a target.
        base.Close();
    }

    /// <summary>The character stays where it is.</summary>
    public override void Close()
    {
        // Giving up a move drops its ticket, character and servers; leaving the shop has no move
        // to end.
        if (m_ShowType == PopupShowType.ServerMove)
            UserDataStorage.ServerMovementInfomation.Clear();
        base.Close();
    }

    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }

    private static void Buy(ShopProductData product)
    {
        // A free product is requested directly, while one with a price goes through the purchase
        // popup first.
        if (product.Price == 0)
            PacketFlow_Shop.Send_CS_ShopBuyProduct(product.ProductIndex, 1, UserDataStorage.AccountInfo.Value.SelectedCharacterNumber, 0);
        else
            UIManager.instance.Open<UI_Purchase_Popup>().UpdateView(product.ProductIndex, 1, null);
    }

    private static string CurrentServerName() =>
        DomainManager.instance.GetServerName(UserDataStorage.ServerMovementInfomation.m_CurrentServerDomainID);
}
