public partial class UIPage_Revenge : UIPage_NotReady;
