/// <summary>Missions and their rewards.</summary>
public partial class UIPage_Mission : UIPageBase;

/// <summary>The achievements.</summary>
public partial class UIPage_Achieve : UIPageBase;

/// <summary>What a character may do next to grow.</summary>
public partial class UIPage_GrowAssignment : UIPageBase;
