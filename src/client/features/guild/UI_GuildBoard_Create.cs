/*
 * Two inputs decide whether a guild can be founded: the name text and the category selector. The
 * change events of both lead to CheckCreateButton, the one place that switches the create button.
 * A press passes the current name and categories to GuildSearchInfo, which makes the request.
 */
using Engine;

/// <summary>The player founds a guild: a name, and two words on what it is about.</summary>
public sealed class UI_GuildBoard_Create : UIBase
{
    public TextInput m_inputName;
    public SceneObject m_goEmptyName;
    public Label m_textCost, m_textNameLength, m_textDescription;
    public Button m_btnCreate;
    public UI_GuildCategorySelector m_categorySelector;

    public override void OnAwake()
    {
        m_categorySelector.Init([]);
        WhileAlive.Add(m_categorySelector.OnSelectedGuildCategoryChanged, OnSelectedGuildCategoryChanged);
        WhileAlive.Add(m_inputName.OnChange, _ => OnChangedGuildName());
        m_textCost.Text = UtilCode.UnitPoint(CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildCreateRuby, 0));
        m_textNameLength.Text = TextEnum.GuildSearchInformation_20136.Text();
        m_textDescription.Text = TextEnum.GuildSearchInformation_20137.Text();
        // No change event has reached the handlers yet, so the button needs its first state from
        // here.
        CheckCreateButton();
    }

    public void OnChangedGuildName()
    {
        m_goEmptyName.Active = m_inputName.Text == "";
        if (!UtilCode.CheckForbiddenKeyword(m_inputName))
            CheckCreateButton();
    }

    /// <summary>
    /// The category count must equal the maximum, not just be above zero: a named guild one
    /// category short keeps the button off.
    /// </summary>
    public void CheckCreateButton() => m_btnCreate.Interactable =
        m_inputName.Text != "" && m_categorySelector.SelectedGuildCategoryCount == (int)E_GUILD.MAX_GUILD_CATEGORY_COUNT;

    public void OnCreateButton() => UserDataStorage.GuildSearchInfo.Value.RequestGuildCreateCheck(m_inputName.Text, m_categorySelector.SelectedGuildCategories);

    private void OnSelectedGuildCategoryChanged(UI_GuildCategorySelector selector) => CheckCreateButton();
}
