public partial class UIPage_Craft : UIPageBase;
