public partial class UIPage_AwakenCharacter_Preview : UIPageBase;
