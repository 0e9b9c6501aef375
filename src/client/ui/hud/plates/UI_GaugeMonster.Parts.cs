/*
 * Switches and fills the single parts of the plate for the rest of the class. Visibility goes
 * mainly through SetActive, which skips missing parts and parts already in the wanted state, and
 * otherwise calls SetDirty. Texts and colours are assigned directly and do not mark the plate
 * dirty by themselves.
 */
using Engine;

// These run every frame: each writes only what differs, and only then has the rows laid out again.
public sealed partial class UI_GaugeMonster
{
    public void SetIconReconnecting(bool active) => SetActive(m_iconReconnecting, active);

    public void SetActiveGaugeBack(bool active) => SetActive(m_uiGaugeBack, active);

    public void SetActiveIconHard(bool active) => SetActive(m_IconHard, active);

    public void SetActiveIconTier(bool active) => SetActive(m_IconTier, active);

    public void SetGuildText(bool active, string guildName)
    {
        SetActive(m_uiGuildText, active);
        m_uiGuildText.Text = guildName;
    }

    public void SetBoadingPlayerName(bool active, string name, Color color)
    {
        SetActive(m_BoardingPlayerName, active);
        (m_BoardingPlayerName.Text, m_BoardingPlayerName.Color) = (name, color);
    }

    public void SetTitleText(
        bool active, string titleName, Color titleNameColor, IReadOnlyList<Color>? titleNameChangeColors, float changeDuration, string bg, string bgIcon, Color bgColor)
    {
        // The genocide dungeon shows no titles, so the name and its colours are left untouched
        // there.
        if (Scene.IsGenocideDungeonScene())
        {
            m_TitleBackground.Hide();
            return;
        }

        // ShowMyInfoTitle rules only the player's own plate: with it off, that plate loses the
        // image, while another actor's titled plate keeps it.
        SetActive(m_TitleBackground.ImageBackground, active && (Configuration.ShowMyInfoTitle || m_owner != m_Player));
        if (active)
        {
            m_TitleName.Text = titleName;
            m_TitleColorChanger.UpdateColor(titleNameColor, titleNameChangeColors, changeDuration);
        }
        m_TitleBackground.UpdateView(active, bg, bgIcon, bgColor);
    }

    /// <param name="iconName">Empty or "0" for none.</param>
    public void SetAttributeIcon(string iconName)
    {
        var hasIcon = iconName is not (null or "" or "0");
        SetActive(m_attributeIcon, hasIcon);
        if (hasIcon)
            SetSprite(m_attributeIcon, iconName!);
    }

    /// <summary>
    /// The list holds what a boss must not show, so true switches it off. The call with false
    /// matters as well: it brings the parts back when the plate passes from a boss to another
    /// actor.
    /// </summary>
    public void SetVisibleToBoss(bool isBoss)
    {
        foreach (var part in m_BossToggleGameObjects)
            SetActive(part, !isBoss);
    }

    public void SetFriendlyParty(Squad party, bool isOnOption)
    {
        if (!isOnOption)
            ClearPartyUI();
    }

    public void ClearPartyUI()
    {
        SetActive(m_FriendlyParty, false);
        SetActive(m_EnemyParty, false);
    }

    private static void SetSprite(Image image, string name)
    {
        // Comparing names spares the pool a request on every refresh. An image without a sprite
        // has a null name, so its first sprite is fetched.
        if (image.Sprite?.Name != name)
            image.Sprite = GameResourceManager.instance.GetSpriteFromPool(name);
    }

    private void SetTitle(CharacterTitleData? title)
    {
        if (title is null)
            SetTitleText(false, "", Color.White, null, 0, "", "", Color.White);
        else
            SetTitleText(true, title.Name, title.NameColor, title.NameChangeColors, title.NameChangeColorTime, title.NameBackground, title.NameBackgroundIcon, title.NameBackgroundColor);
    }

    private void SetPowerIcon(bool isBuffed)
    {
        SetActive(m_IconBuff, isBuffed);
        SetActive(m_IconStr, !isBuffed);
    }

    /// <summary>
    /// A component is switched through its owner; a missing one becomes null here and is ignored by
    /// the overload below.
    /// </summary>
    private void SetActive(Component? part, bool active) => SetActive(part.Exists() ? part.Owner : null, active);

    private void SetActive(SceneObject? part, bool active)
    {
        if (!part.Exists() || part.Active == active)
            return;

        part.Active = active;
        SetDirty();
    }
}
