/// <summary>The specialisations of the selected character.</summary>
public partial class UIPage_SpecializeSkill : UIPageBase;
