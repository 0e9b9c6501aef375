public partial class UI_PresetTab_Panel : BComponent
{
    /// <summary>
    /// The body is empty, so passing a rule changes nothing.
    /// </summary>
    public void SetIndunRuleData(IndunRuleData rule) { }
}
