/*
 * Shows a timed recipe, with a slider for the batch size while it is idle and a progress bar while
 * it runs. UpdateItem sets up both states from the shared CraftInfo, the slider's handler redraws
 * the materials for the chosen count, and EachFrame keeps the time, bar and price moving. The
 * buttons only send requests through PacketFlow_Item; the view changes when UI_Craft calls
 * UpdateItem again.
 */
using Engine;

/// <summary>A recipe that takes time: start a batch of it, and watch, cancel or finish that.</summary>
public sealed class UI_Craft_Detail : CraftDetail
{
    public UI_ItemSlotHolder m_FailRewardItemSlotHolder;
    public Label m_TextTime, m_TextProbability, m_SliderValueText, m_ProgressCountText, m_ProgressTimeText, m_Immediate_Text;
    public UI_SliderWithStepButtons m_Slider;
    public Image m_ProgressGuage, m_Immediate_Icon;
    public SceneObject m_FailReward, m_AmountInfo, m_ProgressBar;
    public Button m_Button_Craft;

    /// <summary>
    /// Never below 1, and fixed at 1 during a run, when the slider no longer applies.
    /// </summary>
    protected override int Count => Recipe.IsRunning ? 1 : Math.Max((int)m_Slider.Value, 1);

    /// <summary>
    /// Falls with the remaining time, so it is worked out at each use.
    /// </summary>
    private int Price => Recipe.PriceToFinish((int)Recipe.TimeLeft.TotalSeconds);

    public override void UpdateItem(CraftData recipe)
    {
        // Compared before the base call, while Recipe still holds the previous one.
        var isSame = recipe == Recipe;
        base.UpdateItem(recipe);
        m_FailReward.Active = recipe.FailRewardInfo.IsValidReward;
        if (m_FailReward.Active)
            m_FailRewardItemSlotHolder.ShowReward(CraftData.CreateItem(recipe.FailRewardInfo));
        m_TextTime.Text = UtilCode.ConvertIntToTimeSecString(recipe.CraftingTimeSec);
        m_TextProbability.Text = $"{recipe.ProbComplete * 0.01:0}%";

        var running = UserDataStorage.CraftInfo.Value.GetCraftingItemAtCraftIndex(recipe.Index);
        (m_ProgressBar.Active, m_Button_Craft.Owner.Active) = (running is not null, running is null);
        m_AmountInfo.Active = m_Button_Craft.Interactable = running is null && recipe.IsLearned && recipe.CraftableCount > 0;
        // Counts products, not runs: a batch of 3 with 2 per run shows 6.
        m_ProgressCountText.Text = $"{running?.count * recipe.CompletionAmount}{TextEnum.UI_EQUIPDEVELOPMENT_DECOMPOSITION_COUNT.Text()}";
        m_Immediate_Icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(recipe.ImmediatelyCompletePriceType == (int)E_PRICE_TYPE.COIN ? "Item_Gold" : "Item_Ruby");
        // The upper end stays at 1 even if nothing can be made, to keep the range valid.
        m_Slider.SetValueRange(1, Math.Max(recipe.CraftableCount, 1));
        // A refresh of the same idle recipe keeps the player's amount.
        if (!isSame || running is not null)
            m_Slider.Value = 1;
        // Called directly, so the label and materials are redrawn even if the slider's value did
        // not change.
        OnSliderValueChanged(m_Slider);
        EachFrame();
    }

    public void OnSliderValueChanged(UI_SliderWithStepButtons slider)
    {
        // The slider can report a value before any recipe has been set.
        if (Recipe is null)
            return;

        m_SliderValueText.Text = $"{Count}/{slider.MaxValue}";
        ShowMaterials();
    }

    public void OnClick_Craft() => RequestCraft(targetItemSerial: 0);

    public void OnClick_Cancel() => PacketFlow_Item.CS_CancelToCraftItem(Recipe.Index);

    /// <summary>The character's own cash goes first.</summary>
    public void OnClick_Immediate()
    {
        var (account, recipe) = (UserDataStorage.AccountInfo.Value, Recipe);
        var (own, shared) = (account.GetCurrency(CurrencyType.CharacterCash, 0), account.GetCurrency(CurrencyType.UserCash, 0));
        // With 30 own, 40 shared and a price of 50 the player can pay: the box shows 30 and 20,
        // and 20 is sent as the shared part.
        if (own + shared < Price)
        {
            ShopManager.instance.ShowBuyDiamond();
            return;
        }

        var (title, text) = (TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.CRAFT_MSG_06.Text(m_TextName.Text));
        var box = own >= Price ? UI_BMessageBox.ShowOkCancel(title, text)
            : UI_BMessageBox.ShowButtonPrice(title, text, CurrencyType.CharacterCash, (int)own, CurrencyType.UserCash, (int)(Price - own), null);
        // The price is worked out again on OK, since time runs on while the box is open; the
        // captured recipe keeps the request on the one asked about.
        box.OnOK = () => PacketFlow_Item.CS_CompleteToCraftItemImmediately(recipe.Index, (int)Math.Max(recipe.PriceToFinish((int)recipe.TimeLeft.TotalSeconds) - own, 0));
    }

    protected override void EachFrame()
    {
        if (Recipe is not { IsRunning: true })
            return;

        m_Immediate_Text.Text = ShortTexts.Of($"{Price:n0}");
        m_ProgressTimeText.Text = ShortTexts.Of($"{TextEnum.CRAFT_MSG_05.Text()} {Recipe.TimeLeftText}");
        // With 60 of 240 seconds left the bar stands at 0.75; the lower limit of 1 avoids dividing
        // by zero.
        m_ProgressGuage.Amount = 1 - (float)Recipe.TimeLeft.TotalSeconds / Math.Max(Recipe.CraftingTimeSec, 1);
    }
}
