public partial class UIPage_Revenge : UIPageBase;
