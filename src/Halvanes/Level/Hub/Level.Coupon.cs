namespace Halvanes;

// A coupon from the machine, in the middle of a run.
public partial class Level
{
    /// <summary>The run waits until he has closed the machine. Whoever has no account there makes one first.</summary>
    public void CollectTovraReward()
    {
        if (UIHandler.I?.GetMenu<UITovraPage>() is not { } machine) return;
        ClearPlayer();
        m_paused = true;
        UIHandler.I.GotoMenu(typeof(UITovraPage));
        machine.HideAll();
        machine.ShowBG(false);
        machine.ClearButtonEvent();
        machine.OnUIEvent += Hear;
        if (!TovraManager.Instance.IsLogin)
        {
            machine.ShowLogin();
            return;
        }
        machine.ShowCreateCoupon();
        machine.SetCreateCouponText(theLocalizer.GetText("TOVRA_GETTING_COUPON"), true);
        machine.SetCreateCouponButton(false);
        machine.ShowLoading();
        TovraManager.Instance.GetAndCreateCoupon((_, coupon) =>
        {
            if (!machine.Exists()) return;
            machine.HideLoading();
            machine.SetCreateCouponText(coupon == null ? theLocalizer.GetText("TOVRA_COUPON_NOT_VALID") : theLocalizer.Format("TOVRA_GETTING_RESULT_COUPON", coupon), true);
            machine.SetCreateCouponButton(true);
        });

        void Hear(string happened)
        {
            if (happened == "LoginDone" && TovraManager.Instance.IsLogin) CollectTovraReward();
            if (happened != "CloseCouponButton") return;
            machine.ClearButtonEvent();
            machine.Enable(false);
            Resume();
        }
    }
}
