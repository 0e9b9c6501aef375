/// <summary>Missions and their rewards.</summary>
public partial class UIPage_Mission : UIPageBase;
