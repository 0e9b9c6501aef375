/*
 * Lets the player pass the enchant or attribute level of the main item, the giver, to a material
 * item, the heir. Setting a main item picks a kind that it can give; SelectType stores the kind in
 * the model, moves the check mark and drops the material, and the Refresh methods draw levels and
 * prices from the model. A click checks the extra item price, asks about a level penalty if there
 * is one, and sends the packet for the kind. ShowEffect takes over when OnItemSuccession reports
 * back.
 */
using Engine;
using static eSuccessionType;

/// <summary>Hands an enchant or attribute level on to another item.</summary>
public sealed class UI_EquipDevelopment_Succession : UI_EquipDevelopment_SingleMaterial<ItemGrowInfo_Succession>
{
    public SceneObject m_TextExplain;
    public SceneObject m_ChangeSuccession;
    public Label m_TextBefore, m_TextAfter;
    public Label m_befEnchantCount, m_aftEnchantCount;
    public Image m_UserCashIcon;
    public Label m_UserCashText;
    public Image m_SubPriceType;
    public Label m_SubPriceAmount;
    public MergePresentation m_EffectProperties = new();

    /// <summary>By <see cref="eSuccessionType"/>.</summary>
    public SceneObject[] m_TypeSelectBox = [];
    public SceneObject[] m_CheckIconBox = [];

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemSuccession;

    protected override GrowthPresentation Presentation => m_EffectProperties;

    private eSuccessionType Kind => GetGrowInfo.SelectSuccessionType;
    /// <summary>
    /// Built anew on each read, so it follows the model. A cost in a currency other than CASH
    /// enters as 0.
    /// </summary>
    private CashSplit Cash => new(GetGrowInfo.CostType == E_PRICE_TYPE.CASH ? GetGrowInfo.CalcMaterialsValue_Cost() : 0);

    public override void Init(bool refresh)
    {
        base.Init(refresh: false);
        SelectType(eNone);
    }

    public void OnClickSuccessionType(int typeIndex)
    {
        // A click on the current kind is dropped here, as SelectType would throw the chosen
        // material away.
        if ((eSuccessionType)typeIndex is var type && type != Kind && IsOffered(type))
            SelectType(type);
    }

    public void OnClickProcessSuccession() => OnClickProcess();

    protected override void AddEvent() => PacketFlow_Item.OnItemSuccession.Add(ShowEffect);

    protected override void RemoveEvent() => PacketFlow_Item.OnItemSuccession.Remove(ShowEffect);

    protected override void SetMain_Success()
    {
        (m_TypeSelectBox[(int)eEnchant].Active, m_TypeSelectBox[(int)eAttribute].Active) = (IsOffered(eEnchant), IsOffered(eAttribute));
        // Enchant goes first when both are on offer: a +5 item with attribute level 3 starts on
        // eEnchant. At +0 and attribute level 1 neither is, which leaves eNone and the
        // explanation.
        SelectType(IsOffered(eEnchant) ? eEnchant : IsOffered(eAttribute) ? eAttribute : eNone);
    }

    /// <summary>
    /// Choosing the current material a second time takes it out.
    /// </summary>
    protected override void SetMaterial(InvenItemClient? item) => base.SetMaterial(item == GetGrowInfo.MaterialItem ? null : item);

    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        if (GetGrowInfo.MainItem is not { } giver)
            return;

        var (level, sign) = Kind == eAttribute ? (giver.AttributeLevel, "Lv.") : (giver.enchant_level, "+");
        m_befEnchantCount.Text = $"{sign}{level}";
        // The worst case is floored at 0, and the label stays empty until there is a material with
        // terms. Level 7 with penalties from 1 to 3 gives +4 ~ +6; level 2 gives +0 ~ +1.
        m_aftEnchantCount.Text = GetGrowInfo is { MaterialItem: not null, ChosenTerms: { } terms } ? $"{sign}{Math.Max(0, level - terms.PenaltyMax)} ~ {sign}{level - terms.PenaltyMin}" : "";
        m_TextBefore.Text = (Kind == eAttribute ? TextEnum.UI_EquipDevelopment_Succession_1839 : TextEnum.UI_EquipDevelopment_Succession_1833).Text();
        m_TextAfter.Text = (Kind == eAttribute ? TextEnum.UI_EquipDevelopment_Succession_1838 : TextEnum.UI_EquipDevelopment_Succession_1834).Text();
    }

    protected override void Refresh_Cost()
    {
        // The base goes first, so that the character's share written to m_textCost below is what
        // stays.
        base.Refresh_Cost();
        m_UserCashIcon.Owner.Active = m_UserCashText.Owner.Active = Cash.IsSplit;
        if (Cash.IsSplit)
        {
            ShowAmount(m_textCost, Cash.FromCharacter, isEnough: true);
            ShowAmount(m_UserCashText, Cash.FromAccount, isEnough: true);
        }

        // Without chosen terms this is the default struct, whose ItemIndex of 0 hides the extra
        // price.
        var terms = GetGrowInfo.ChosenTerms.GetValueOrDefault();
        m_SubPriceType.Owner.Active = m_SubPriceAmount.Owner.Active = terms.ItemIndex > 0;
        if (terms.ItemIndex <= 0)
            return;

        ItemLooks.SetSprite(m_SubPriceType, ItemDataTable.instance.GetItemFromPool(terms.ItemIndex).IconName);
        ShowAmount(m_SubPriceAmount, terms.ItemCount, !GetGrowInfo.isLackSubPrice);
    }

    protected override void OnClickProcess_Impl()
    {
        var terms = GetGrowInfo.ChosenTerms.GetValueOrDefault();
        // A lacking item is reported first, so the player is not asked about a penalty for a
        // request he cannot pay. Penalties of 0 and 0 then send at once; 0 and 2 ask.
        if (GetGrowInfo.isLackSubPrice)
            UI_BMessageBox.Show(TextEnum.UI_EquipDevelopment_Succession_1842.Text(ItemDataTable.instance.GetItemFromPool(terms.ItemIndex).ItemName));
        else if (terms is { PenaltyMin: < 1, PenaltyMax: < 1 })
            SendSuccessionPacket();
        else
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE.Text(), PenaltyQuestion(terms).Text(terms.PenaltyMin, terms.PenaltyMax)).OnOK = SendSuccessionPacket;
    }

    /// <summary>
    /// Equal bounds such as 2 and 2 take one text, and a range such as 1 to 3 takes the other; the
    /// caller passes both numbers to either. Kinds other than eEnchant get the attribute texts.
    /// </summary>
    private TextEnum PenaltyQuestion(ItemGrowInfo_Succession.Terms terms) => (Kind, terms.PenaltyMin == terms.PenaltyMax) switch
    {
        (eEnchant, true) => TextEnum.MESSAGE_UI_EquipDevelopment_Strong_03,
        (eEnchant, false) => TextEnum.MESSAGE_UI_EquipDevelopment_Strong_04,
        (_, true) => TextEnum.UI_EquipDevelopment_Succession_1840,
        _ => TextEnum.UI_EquipDevelopment_Succession_1841,
    };

    /// <summary>
    /// An enchant level counts from 1 and an attribute level from 2. A missing main item makes
    /// either comparison false. Any type but eEnchant is judged by the attribute level.
    /// </summary>
    private bool IsOffered(eSuccessionType type) => type == eEnchant ? GetGrowInfo.MainItem?.enchant_level > 0 : GetGrowInfo.MainItem?.AttributeLevel > 1;

    /// <summary>Drops the material, as each kind has heirs of its own.</summary>
    private void SelectType(eSuccessionType type)
    {
        // Stored before SetMaterial(null), so that whatever is redrawn on that change reads the
        // new Kind.
        GetGrowInfo.SelectSuccessionType = type;
        foreach (var (index, check) in m_CheckIconBox.Index())
            check.Active = index == (int)type;
        (m_TextExplain.Active, m_ChangeSuccession.Active) = (type == eNone, type != eNone);
        SetMaterial(null);
    }

    private void SendSuccessionPacket()
    {
        // eNone sends nothing. The account's share is passed explicitly for attributes, as 0 when
        // the cash is not split.
        if (Kind == eEnchant)
            PacketFlow_Item.CS_ItemSuccession(GetGrowInfo);
        else if (Kind == eAttribute)
            PacketFlow_Item.CS_ItemAttributeSuccession(GetGrowInfo, Cash.IsSplit ? Cash.FromAccount : 0);
    }
}
