/*
 * Serves two uses with one selector: SetAsChangePopup shows the change button and watches the
 * number of chosen categories, while SetAsSelectPopup shows the apply button and sets no minimum.
 * One of the two must be called after opening, since both fill the texts, the selector and the
 * callback through Init. OnClickChangeCategory then reports the choice once and drops the
 * callback.
 */
using Engine;

/// <summary>The player chooses what his guild is about, or what he looks for.</summary>
public sealed class UI_GuildTrend_Popup : UIPopup, IGuildWindow
{
    private int m_MinimumSelectedCategoryCount;
    private Action<IEnumerable<E_GUILD_CATEGORY>>? m_onChanged;

    public Label m_DescriptionText;
    public UI_GuildCategorySelector m_GuildCategorySelector;
    public Button m_ApplyButton, m_ChangeButton;

    public void SetAsChangePopup(IEnumerable<E_GUILD_CATEGORY> selectedCategories, Action<IEnumerable<E_GUILD_CATEGORY>> onSelectedCategoryChanged)
    {
        Init(TextEnum.GuildInformation_17005133, selectedCategories, onSelectedCategoryChanged, isChange: true);
        // Removing first keeps a single subscription when the popup is set up again without having
        // been closed.
        m_GuildCategorySelector.OnSelectedGuildCategoryChanged.Remove(OnSelectedGuildCategoryChanged);
        m_GuildCategorySelector.OnSelectedGuildCategoryChanged.Add(OnSelectedGuildCategoryChanged);
    }

    public void SetAsSelectPopup(IEnumerable<E_GUILD_CATEGORY> selectedCategories, Action<IEnumerable<E_GUILD_CATEGORY>> onSelectedCategoryChanged) =>
        Init(TextEnum.GuildInformation_17005259, selectedCategories, onSelectedCategoryChanged, isChange: false);

    /// <summary>
    /// The minimum is the category maximum in the change popup, so the button works only with a
    /// full set.
    /// </summary>
    public void OnSelectedGuildCategoryChanged(UI_GuildCategorySelector guildCategorySelector) =>
        m_ChangeButton.Interactable = guildCategorySelector.SelectedGuildCategoryCount >= m_MinimumSelectedCategoryCount;

    /// <summary>An unchanged choice tells nobody.</summary>
    public void OnClickChangeCategory()
    {
        // Read and copied before Close, so that the callback gets the choice as it was at the
        // click, whatever closing does to the selector.
        var (isChanged, selected) = (m_GuildCategorySelector.IsChanged, m_GuildCategorySelector.SelectedGuildCategories.ToArray());
        Close();
        if (isChanged)
            m_onChanged?.Invoke(selected);
        m_onChanged = null;
    }

    public override void Close()
    {
        m_GuildCategorySelector.OnSelectedGuildCategoryChanged.Remove(OnSelectedGuildCategoryChanged);
        base.Close();
    }

    private void Init(TextEnum description, IEnumerable<E_GUILD_CATEGORY> selected, Action<IEnumerable<E_GUILD_CATEGORY>> onChanged, bool isChange)
    {
        (m_DescriptionText.Text, m_onChanged) = (description.Text(), onChanged);
        m_MinimumSelectedCategoryCount = isChange ? (int)E_GUILD.MAX_GUILD_CATEGORY_COUNT : 0;
        m_GuildCategorySelector.Init(selected);
        m_ApplyButton.ShowIf(!isChange);
        m_ChangeButton.ShowIf(isChange);
    }
}
