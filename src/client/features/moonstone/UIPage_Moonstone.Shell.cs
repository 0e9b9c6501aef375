public partial class UIPage_Moonstone : UIPageBase;
