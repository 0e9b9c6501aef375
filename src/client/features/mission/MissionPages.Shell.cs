public partial class UIPage_GrowAssignment : UIPageBase;
