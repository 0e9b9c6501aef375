/// <summary>The duels: rank, record and matching.</summary>
public partial class UIPage_ArenaPvp : UIPageBase;
