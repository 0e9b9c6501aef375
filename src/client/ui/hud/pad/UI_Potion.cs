/*
 * Runs one potion button from press to effect. OnDown begins a hold, EachFrame turns a long one
 * into the tooltip, and OnUp turns a short one into UsePotion, which drinks or opens the shop.
 * WhenStarted finds the player's potion object and binds its count and remaining cool-down to the
 * two update methods. The visible "buy" label doubles as the mode of the button:
 * OnUpdatePotionCount switches it, and the other methods read it through OffersToBuy.
 */
using System.Globalization;
using Engine;

/// <summary>A potion's button: a tap drinks one, or offers to buy some when none is left.</summary>
public sealed class UI_Potion : Component
{
    private readonly TooltipHold m_hold = new();
    private readonly Subscriptions m_whileAlive = new();
    private CharacterObject? m_charObject;
    /// <summary>
    /// Stays null when the scene forbids potions or the player has no such potion.
    /// OnUpdatePotionCoolTime may rely on it because it is bound only after the null check.
    /// </summary>
    private PotionObject? potionObject;

    public PotionType potionType;
    public Label m_UIPotionCount;
    public Label m_UITextBuy;
    public UI_CoolTime m_UICoolTime;

    private bool OffersToBuy => m_UITextBuy.Owner.Active;

    public void OnDown() => m_hold.Begin();

    /// <summary>
    /// End comes first in the test, so the hold is over even if the button turns out to be
    /// unusable. An owner without a Button component counts as usable.
    /// </summary>
    public void OnUp()
    {
        // The pad makes the button unusable while the player is stunned.
        if (m_hold.End() && (Owner.Get<Button>() is var button && (!button.Exists() || button.Interactable)))
            UsePotion();
    }

    public void UsePotion()
    {
        if (!m_charObject.Exists() || m_charObject.Controllers.BController is not PlayerController)
            return;

        // Asked before the cool-down, because an empty stock switches the cool-down display on and
        // would otherwise block buying. A total length of 0 never blocks drinking.
        if (OffersToBuy)
            Buy();
        else if (m_UICoolTime.TotalLength == 0 || !m_UICoolTime.IsCooling)
            m_charObject.Controllers.PotionController?.UsePotion(potionType);
    }

    public void ShowTooltip() => SkillTooltipManager.instance.Show(
        -1, -1, TextDataTable.instance.GetText(TextEnum.FIELD_POTION_MSG_01), TextDataTable.instance.GetText(TextEnum.FIELD_POTION_MSG_02),
        UI_PlayActionButtons.SkillTooltipPositionClassType.Tooltip_UI_Potion);

    public void OnUpdatePotionCoolTime(float remain, ParameterType p)
    {
        if (OffersToBuy)
            return;

        // With a cool-down of 30, a remainder of 30 gives 0 and starts the display, and a
        // remainder of 12 gives 18 elapsed.
        var elapsed = potionObject!.CooldownTime - remain;
        if (elapsed == 0)
            m_UICoolTime.On();
        m_UICoolTime.UpdateElapsedTime(elapsed);
    }

    public void OnUpdatePotionCount(int count, ParameterType p)
    {
        // OffersToBuy still tells the old mode here, as the label changes only below. From 0 to 5
        // potions the display is switched off; from 5 to 4 neither branch runs, so a cool-down in
        // progress goes on.
        if (count < 1)
            m_UICoolTime.On();
        else if (OffersToBuy)
            m_UICoolTime.Off();
        m_UITextBuy.ShowIf(count < 1);
        m_UIPotionCount.ShowIf(count >= 1);
        m_UIPotionCount.Text = count.ToString(CultureInfo.InvariantCulture);
    }

    protected override void WhenEnabled() => m_hold.ReadDuration();

    protected override void WhenStarted()
    {
        m_charObject = CharacterManager.instance.Player;
        if (!ArePotionsAllowed())
        {
            Owner.Active = false;
            return;
        }

        potionObject = m_charObject.Exists() ? m_charObject.Controllers.PotionController?.GetPotionObject(potionType) : null;
        if (potionObject is null)
            return;

        // Set before the bindings, so the length is known when the first update arrives.
        m_UICoolTime.TotalLength = potionObject.CooldownTime;
        m_whileAlive.Bind(potionObject.RemainCooldownTime, OnUpdatePotionCoolTime);
        m_whileAlive.Bind(potionObject.Count, OnUpdatePotionCount);
    }

    protected override void EachFrame()
    {
        if (m_hold.EndIfLong())
            ShowTooltip();
    }

    /// <summary>
    /// Ends a press that is cut short by hiding the button, so no tooltip follows from it later.
    /// </summary>
    protected override void WhenDisabled() => m_hold.End();

    protected override void WhenDestroyed() => m_whileAlive.Clear();

    /// <summary>
    /// In the two sanctum scenes a configured 0 forbids potions; WhenStarted then hides the button
    /// and binds nothing.
    /// </summary>
    private static bool ArePotionsAllowed() => SceneManager.instance.GetSceneType() switch
    {
        SceneData.SceneType.EternalSanctum => CommonConfigDataTable.instance.FindIntValue("TowerPotionAvailable", 0) != 0,
        SceneData.SceneType.EternalSanctum_Guild => CommonConfigDataTable.instance.FindIntValue("TowerGuildPotionAvailable", 0) != 0,
        SceneData.SceneType.GuildDungeon => false,
        _ => true,
    };

    private void Buy()
    {
        // A locked shop leads to the guide that explains the lock instead of the purchase.
        // Immunity has its own shop item; every other type opens the one for HP potions.
        if (UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.SHOP, 0, 0))
            ContentLimitManager.instance.ShowContentGuide(E_CONTENT_TYPE.SHOP, true);
        else
            ShopManager.instance.ShowBuyPopup(potionType == PotionType.Immunity ? ShopItemKey.BuyPotionProtect : ShopItemKey.BuyPotionHP, false);
    }
}
