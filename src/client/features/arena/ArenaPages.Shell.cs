public partial class UIPage_ArenaPvp : UIPageBase;
